import type { AttachmentEntry, Id, JsonText } from '../../core/records'

export interface SendCommentRequest {
  postId: Id
  maskId: Id
  /** HTML-escaped text with markers like "[emoji:5]" for emojis. */
  content: string
  mobileType: ''
  clientType: number
  /** The images, or "[]". */
  attachments: JsonText<AttachmentEntry[]>
}

export interface SendReplyRequest {
  commentId: Id
  maskId: Id
  /** A reply to another reply starts with "@", the name of that reply's author and a space. */
  content: string
  mobileType: ''
  clientType: number
  attachments: null
  /** Missing in a reply to the comment itself. */
  toCommentReplyId?: Id
  toMaskId: Id
}

/** "commentReply": a reply below its comment. "commentReplyPopup": on the page with all replies. */
export type CommentKind = 'comment' | 'commentReply' | 'commentReplyPopup'
