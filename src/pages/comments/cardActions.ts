import type { CommentRecord, ReplyRecord } from '../../core/records'
import { commentingAllowed, openReplyComposer } from './reply/openComposer'

type CommentOrReply = CommentRecord | ReplyRecord

const loadMenu = () => import('./menu')

/** If commenting is closed, a tap on a comment does nothing: the reply bar already says so. */
export function replyToComment(record: CommentOrReply): void {
  if (commentingAllowed.value) openReplyComposer(record)
}

export const openMenus = async (record: CommentOrReply) =>
  (await loadMenu()).openCommentMenu(record)
export const approve = async (record: CommentOrReply) => (await loadMenu()).approveComment(record)
export const remove = async (record: CommentOrReply) =>
  (await loadMenu()).deleteCommentAsAdmin(record)
