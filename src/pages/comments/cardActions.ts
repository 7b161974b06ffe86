import type { CommentRecord, ReplyRecord } from '../../core/records'
import { commentingAllowed, openReplyComposer } from './reply/openComposer'

type CommentOrReply = CommentRecord | ReplyRecord

const menu = () => import('./menu')

/** Where comments are closed, a tap on one is no question that wants an answer. */
export function answerComment(record: CommentOrReply): void {
  if (commentingAllowed.value) openReplyComposer(record)
}

/** The menus load when the first one is wanted. */
export const openMenus = async (record: CommentOrReply) => (await menu()).openCommentMenu(record)
export const approve = async (record: CommentOrReply) => (await menu()).approveComment(record)
export const remove = async (record: CommentOrReply) => (await menu()).deleteCommentAsAdmin(record)
