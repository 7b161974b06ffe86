import { ref, shallowRef } from 'vue'
import type { CommentRecord, ReplyRecord } from '../../../core/records'

export type ReplyTarget = CommentRecord | ReplyRecord

export const composerPopupVisible = ref(false)
/** The comment or reply that the user replies to. Undefined: the post. */
export const replyTarget = shallowRef<ReplyTarget>()
/** Setting this to true loads the composer's code. */
export const isComposerWanted = ref(false)
