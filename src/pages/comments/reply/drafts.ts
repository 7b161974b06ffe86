import { computed, reactive } from 'vue'
import {
  createEditor,
  type EditorImage,
  getUploadedEditorHtml,
  resetEditor,
  setEditorHtml,
} from '../../../content/editor'
import { topicUuid } from '../../../core/post'
import type { ReplyRecord } from '../../../core/records'
import { type Answered, replyTarget } from './state'

export const replyEditor = createEditor({ triggers: ['@'] })

/** One text for each thing that can be answered. */
const drafts = new Map<string, string>()
let draftKey = ''

/** Who looks at another app comes back to a new document, where the phone was short of memory. */
const KEPT = 'reply-drafts'
function keepDrafts(): void {
  try {
    window.sessionStorage.setItem(KEPT, JSON.stringify([...drafts]))
  } catch {
    // Nothing may be stored here: they live as long as the document.
  }
}
function readKeptDrafts(): void {
  try {
    const kept: [string, string][] = JSON.parse(window.sessionStorage.getItem(KEPT) ?? '[]')
    for (const [key, html] of kept) drafts.set(key, html)
  } catch {
    // As above.
  }
}
readKeptDrafts()
document.addEventListener('visibilitychange', () => {
  if (!document.hidden) return
  saveReplyDraft()
  keepDrafts()
})

/** Posts, comments and replies are numbered apart, so two of them may share a number. */
export function draftKeyOf(target?: Answered, postId = topicUuid.value): string {
  const { commentReplyId } = (target ?? {}) as Partial<ReplyRecord>
  if (commentReplyId) return `reply ${commentReplyId}`
  return target ? `comment ${target.commentId}` : `post ${postId}`
}

export function saveReplyDraft(): void {
  if (draftKey) drafts.set(draftKey, getUploadedEditorHtml(replyEditor))
}

/** Puts the text for the present target into the editor, where another one's may stand. */
export function switchReplyDraft(): void {
  const key = draftKeyOf(replyTarget.value)
  if (key === draftKey) return
  saveReplyDraft()
  draftKey = key
  resetEditor(replyEditor)
  setEditorHtml(replyEditor, drafts.get(key) ?? '')
}

const pictures = reactive(new Map<string, EditorImage[]>())

/** Pictures of a new comment on the post; answers carry none. */
export const replyImages = computed<EditorImage[]>({
  get: () => (replyTarget.value ? [] : (pictures.get(topicUuid.value) ?? [])),
  set: (images) => void pictures.set(topicUuid.value, images),
})

/** Forgets what has been sent; another post may be on screen by now. */
export function dropReplyDraft(target: Answered | undefined, postId: string): void {
  const key = draftKeyOf(target, postId)
  drafts.delete(key)
  keepDrafts()
  if (!target) pictures.delete(postId)
  if (key === draftKey) resetEditor(replyEditor)
}
