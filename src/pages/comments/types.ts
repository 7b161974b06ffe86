import type { AttachmentEntry, Id, JsonText } from '../../core/records'

export interface SendCommentRequest {
  postId: Id
  maskId: Id
  /** Marked-up text of the editor. */
  content: string
  mobileType: ''
  clientType: number
  /** The pictures; "[]" without any. */
  attachments: JsonText<AttachmentEntry[]>
}

export interface SendReplyRequest {
  commentId: Id
  maskId: Id
  /** Begins with "@", the name and a blank when it answers a reply. */
  content: string
  mobileType: ''
  clientType: number
  attachments: null
  /** Absent when the comment itself is answered. */
  toCommentReplyId?: Id
  toMaskId: Id
}

/** Where a card stands: in the list, under its comment, or on the page of all replies. */
export type CommentKind = 'comment' | 'commentReply' | 'commentReplyPopup'
