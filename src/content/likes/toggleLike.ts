import { postApi } from '../../core/api/postApi'
import { topic } from '../../core/post'
import type { CommentRecord, Flag, Post, ReplyRecord } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { likeApi } from './likeApi'
import type { LikedRecord, LikeRequest } from './types'

interface Target {
  /** One lock for each, however many buttons show it. */
  key: string
  send: (status: Flag) => Promise<ResponseEnvelope>
}

function targetOf({ type, comment }: LikeRequest): Target {
  const { commentId, commentReplyId, isCommentReply } = comment as Partial<
    CommentRecord & ReplyRecord
  >
  if (type === 'topic') {
    const { uuid } = comment as Post
    return { key: `topic ${uuid}`, send: (status) => postApi.postLike(uuid, status) }
  }
  if (type === 'childComment' || commentReplyId) {
    // The moderators' list names a reply by its `commentId`.
    const id = String((isCommentReply === 1 ? commentId : commentReplyId) ?? '')
    return { key: `reply ${id}`, send: (status) => likeApi.replyLike(id, status) }
  }
  const id = String(commentId ?? '')
  return { key: `comment ${id}`, send: (status) => likeApi.commentLike(id, status) }
}

const busy = new Set<string>()

/** A post that is loaded again while the answer is on its way is another object. */
const shownRecord = ({ type, comment }: LikeRequest): LikedRecord =>
  type === 'topic' && topic.value?.uuid === (comment as Post).uuid ? topic.value : comment

/** Changes the record once the server has agreed; nothing is sent while a like of it is under way. */
export async function toggleLike(request: LikeRequest): Promise<ResponseEnvelope | undefined> {
  const { key, send } = targetOf(request)
  if (busy.has(key)) return undefined
  busy.add(key)
  const before: Flag = request.comment.isLike ? 1 : 0
  const answer = await send(before)
  busy.delete(key)
  if (answer.status !== '0') {
    showOperationError(answer)
    return answer
  }

  const record = shownRecord(request)
  // A record that was read anew meanwhile may hold the change already.
  if ((record.isLike ? 1 : 0) === before) {
    record.isLike = before ? 0 : 1
    record.likeCount = Math.max(0, (Number(record.likeCount) || 0) + (before ? -1 : 1))
  }
  const { callback, time = 0 } = request
  if (callback && before) callback()
  else if (callback) window.setTimeout(callback, time * 1000)
  return answer
}
