import { shallowReactive } from 'vue'
import type { CommentRecord, ReplyRecord } from '../../core/records'

type Text = CommentRecord | ReplyRecord

/** Functions that only the build for older versions of the community app provides. */
export interface CommentSlots {
  /** Opens the app's own composer. Without `record` the user comments on the post. */
  openHostComposer?: (record?: Text) => Promise<void>
}

export const commentSlots = shallowReactive<CommentSlots>({})

export function setCommentFunctions(more: CommentSlots): void {
  Object.assign(commentSlots, more)
}
