import { ref, shallowRef } from 'vue'
import type { CommentRecord, ReplyRecord } from '../../../core/records'

export type ReplyTarget = CommentRecord | ReplyRecord

export const composerPopupVisible = ref(false)
/** The comment or reply that the user replies to. Undefined: the post. */
export const replyTarget = shallowRef<ReplyTarget>()
/** Set this to load the composer's code: soon after the page, or when the user wants to write. */
export const isComposerWanted = ref(false)
