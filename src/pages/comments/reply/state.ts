import { ref, shallowRef } from 'vue'
import type { CommentRecord, ReplyRecord } from '../../../core/records'

export type Answered = CommentRecord | ReplyRecord

export const composerPopupVisible = ref(false)
/** What is being answered; nothing means the post. */
export const replyTarget = shallowRef<Answered>()
/** The composer's files load when the page has come to rest, or at the first tap. */
export const isComposerWanted = ref(false)
