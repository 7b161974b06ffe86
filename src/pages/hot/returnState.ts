/*
 * Packs the state of the hot page into one object and puts it back, so that lists, positions and
 * measured heights fit together again.
 */
import { emojiData, setEmojiData } from '../../core/post'
import { rankings } from './rankings'
import { commentHeights, hotState } from './state'

export const saveHotPage = () => ({
  state: hotState,
  heights: [...commentHeights],
  emojis: emojiData.value,
  click: rankings.click.save(),
  comment: rankings.comment.save(),
  reply: rankings.reply.save(),
  technical: rankings.technical.save(),
})

export function restoreHotPage(saved: ReturnType<typeof saveHotPage>): void {
  const { state, heights, emojis, click, comment, reply, technical } = saved
  // Copied into the existing object, because other modules hold a reference to it.
  Object.assign(hotState, state)
  // The keys are `curUuid` values, which each load creates anew, so these heights fit only the
  // restored comments.
  for (const [key, height] of heights) commentHeights.set(key, height)
  setEmojiData(emojis)
  if (click) rankings.click.restore(click)
  if (comment) rankings.comment.restore(comment)
  if (reply) rankings.reply.restore(reply)
  if (technical) rankings.technical.restore(technical)
}
