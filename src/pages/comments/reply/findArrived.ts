import { toMillis } from '../../../core/dates'
import type { CommentText, Id, ReplyRecord } from '../../../core/records'
import { commentApi } from '../api'
import { plainCommentText } from '../menu/copyComment'
import type { Outgoing } from './replyRequests'

/** Clocks of phones and services differ a little. */
const TOLERANCE = 60000

const plain = (content: string) => plainCommentText(content).replace(/\s/g, '')

/**
 * A request that was given up on may have arrived all the same. Resolves with the id of the text if
 * it stands there already, so that nobody sends it twice.
 */
export async function findArrived(outgoing: Outgoing, sentAt: number): Promise<Id | undefined> {
  const { postId, target, maskId, text } = outgoing
  const isSent = ({ maskId: writer, createTime, content }: CommentText) =>
    String(writer) === String(maskId) &&
    toMillis(createTime) > sentAt - TOLERANCE &&
    plain(content).endsWith(plain(text))
  const page = { isNext: 0, pageSize: 200 } as const
  const maskIds = [maskId]
  if (!target) {
    const { data } = await commentApi.getCommentListPin({ postId, page, sortBy: 1, maskIds })
    return data?.list?.find(isSent)?.commentId
  }
  const { commentId } = target
  const { data } = await commentApi.getCommentReplyListApi({ commentId, page, maskIds })
  const { top, list } = data?.commentReplyList ?? {}
  const replies: ReplyRecord[] = [...(top ?? []), ...(list ?? [])]
  return replies.find(isSent)?.commentReplyId
}
