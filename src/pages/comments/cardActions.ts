import type { CommentRecord, ReplyRecord } from '../../core/records'
import { commentingAllowed, openReplyComposer } from './reply/openComposer'

type Written = CommentRecord | ReplyRecord

const menu = () => import('./menu')

/** Where comments are closed, a tap on one is no question that wants an answer. */
export function answerComment(record: Written): void {
  if (commentingAllowed.value) openReplyComposer(record)
}

/** The menus load when the first one is wanted. */
export const openMenus = async (record: Written) => (await menu()).openCommentMenu(record)
export const approve = async (record: Written) => (await menu()).approveComment(record)
export const remove = async (record: Written) => (await menu()).deleteCommentAsAdmin(record)
