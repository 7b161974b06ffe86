import { type Component, shallowReactive } from 'vue'
import type { CommentRecord, ReplyRecord } from '../../core/records'
import type { CommentKind } from './types'

type Text = CommentRecord | ReplyRecord

/** What other features do with a comment. Where nothing is filled in, the card offers nothing. */
export interface CommentSlots {
  /** A tap on a text: write an answer to it. */
  reply?: (record: Text) => void
  /** A host's own field for writing, in place of the page's; without a record for the post. */
  writeInHost?: (record?: Text) => Promise<void>
  /** A long press: what can be done with it. */
  openMenus?: (record: Text, isComment: boolean) => void
  /** All replies of a comment. */
  openFloor?: (comment: CommentRecord) => void
  approve?: (type: CommentKind, record: Text) => void
  remove?: (record: Text) => void
  /** The author's other nicknames, above a text; gets `comment`. */
  LinkedNicknames?: Component
}

export const commentSlots = shallowReactive<CommentSlots>({})

export function fillCommentSlots(more: CommentSlots): void {
  Object.assign(commentSlots, more)
}
