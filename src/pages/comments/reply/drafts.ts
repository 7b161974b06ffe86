import { computed } from 'vue'
import { createEditor, createUnsentTexts, type EditorImage } from '../../../content/editor'
import { topicUuid } from '../../../core/post'
import type { ReplyRecord } from '../../../core/records'
import { ownEntries } from '../../../core/user/ownEntries'
import { type Answered, replyTarget } from './state'

export const replyEditor = createEditor({ triggers: ['@'] })

const texts = createUnsentTexts(replyEditor)

/** Posts, comments and replies are numbered apart, so two of them may share a number. */
export function draftKeyOf(target?: Answered, postId = topicUuid.value): string {
  const { commentReplyId } = (target ?? {}) as Partial<ReplyRecord>
  if (commentReplyId) return `reply ${commentReplyId}`
  return target ? `comment ${target.commentId}` : `post ${postId}`
}

export const saveReplyDraft = texts.save

/** Puts the text for the present target into the editor, where another one's may stand. */
export const switchReplyDraft = (): void => texts.show(draftKeyOf(replyTarget.value))

const pictures = ownEntries<EditorImage[]>('unsent-pictures')
// An upload ends with its document. A failed one can be retried.
for (const image of [...pictures.all.values()].flat()) {
  if (image.uploadState === 0) image.uploadState = -1
}

/** Pictures of a new comment on the post; answers carry none. */
export const replyImages = computed<EditorImage[]>({
  get: () => (replyTarget.value ? [] : (pictures.get(topicUuid.value) ?? [])),
  set: (images) => pictures.set(topicUuid.value, images),
})

/** Forgets what has been sent; another post may be on screen by now. */
export function dropReplyDraft(target: Answered | undefined, postId: string): void {
  texts.drop(draftKeyOf(target, postId))
  if (!target) pictures.delete(postId)
}
