import { computed, reactive, watch } from 'vue'
import { createEditor, createUnsentTexts, type EditorImage } from '../../../content/editor'
import { topicUuid } from '../../../core/post'
import type { ReplyRecord } from '../../../core/records'
import { sessionEntries } from '../../../core/state/sessionEntries'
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

const kept = sessionEntries<EditorImage[]>('unsent-pictures')
const pictures = reactive(new Map(kept.read()))
/** The services have those that were uploaded; the others are lost with the document. */
const uploaded = (images: EditorImage[]) => images.filter(({ uploadState }) => uploadState === 1)
watch(pictures, () =>
  kept.write([...pictures].map(([postId, images]) => [postId, uploaded(images)])),
)

/** Pictures of a new comment on the post; answers carry none. */
export const replyImages = computed<EditorImage[]>({
  get: () => (replyTarget.value ? [] : (pictures.get(topicUuid.value) ?? [])),
  set: (images) => void pictures.set(topicUuid.value, images),
})

/** Forgets what has been sent; another post may be on screen by now. */
export function dropReplyDraft(target: Answered | undefined, postId: string): void {
  texts.drop(draftKeyOf(target, postId))
  if (!target) pictures.delete(postId)
}
