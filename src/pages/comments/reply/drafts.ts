import { computed } from 'vue'
import { createEditor, createUnsentTexts, type EditorImage } from '../../../content/editor'
import { topicUuid } from '../../../core/post'
import type { ReplyRecord } from '../../../core/records'
import { ownEntries } from '../../../core/user/ownEntries'
import { type ReplyTarget, replyTarget } from './state'

export const replyEditor = createEditor({ triggers: ['@'] })

const texts = createUnsentTexts(replyEditor)

/** The key contains the type, because posts, comments and replies can have the same id. */
export function draftKeyOf(target?: ReplyTarget, postId = topicUuid.value): string {
  const { commentReplyId } = (target ?? {}) as Partial<ReplyRecord>
  if (commentReplyId) return `reply ${commentReplyId}`
  return target ? `comment ${target.commentId}` : `post ${postId}`
}

export const saveReplyDraft = texts.save

export const switchReplyDraft = (): void => texts.show(draftKeyOf(replyTarget.value))

const pictures = ownEntries<EditorImage[]>('unsent-pictures')
// A reload has interrupted these uploads. Mark them as failed, so that the user can retry them.
for (const image of [...pictures.all.values()].flat()) {
  if (image.uploadState === 0) image.uploadState = -1
}

/** Images of a new comment. Replies have none. */
export const replyImages = computed<EditorImage[]>({
  get: () => (replyTarget.value ? [] : (pictures.get(topicUuid.value) ?? [])),
  set: (images) => pictures.set(topicUuid.value, images),
})

/** Deletes the draft of a sent text. Its post may not be on screen any more. */
export function dropReplyDraft(target: ReplyTarget | undefined, postId: string): void {
  texts.drop(draftKeyOf(target, postId))
  if (!target) pictures.delete(postId)
}
