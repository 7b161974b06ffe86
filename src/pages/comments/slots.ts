import { shallowReactive } from 'vue'
import type { CommentRecord, ReplyRecord } from '../../core/records'

type Text = CommentRecord | ReplyRecord

/** What other features do with a comment. Where nothing is filled in, the card offers nothing. */
export interface CommentSlots {
  /** A host's own field for writing, in place of the page's; without a record for the post. */
  writeInHost?: (record?: Text) => Promise<void>
}

export const commentSlots = shallowReactive<CommentSlots>({})

export function fillCommentSlots(more: CommentSlots): void {
  Object.assign(commentSlots, more)
}
