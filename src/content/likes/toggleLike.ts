import { lookUpComment, lookUpPost } from '../../core/api/lookUps'
import { postApi } from '../../core/api/postApi'
import { topic } from '../../core/post'
import type { CommentRecord, Flag, Post, ReplyRecord } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { confirmChange } from '../../core/requests/confirmChange'
import { showOperationError } from '../../core/requests/failureToasts'
import { likeApi } from './likeApi'
import type { LikedRecord, LikeRequest } from './types'

interface Target {
  /** Identifies the record, so that only one request is sent even if several buttons show it. */
  key: string
  send: (status: Flag) => Promise<ResponseEnvelope>
  lookUp: () => Promise<ResponseEnvelope<{ isLike?: Flag }>>
}

function targetOf({ type, comment }: LikeRequest): Target {
  const { commentId, commentReplyId, isCommentReply } = comment as Partial<
    CommentRecord & ReplyRecord
  >
  if (type === 'topic') {
    const { uuid } = comment as Post
    const send = (status: Flag) => postApi.postLike(uuid, status)
    return { key: `topic ${uuid}`, send, lookUp: () => lookUpPost(uuid) }
  }
  if (type === 'childComment' || commentReplyId) {
    // For a reply in the moderators' list, the like service expects its `commentId`.
    const isListed = isCommentReply === 1
    const id = String((isListed ? commentId : commentReplyId) ?? '')
    const parent = isListed ? '' : String(commentId ?? '')
    const send = (status: Flag) => likeApi.replyLike(id, status)
    return { key: `reply ${id}`, send, lookUp: () => lookUpComment(parent, id) }
  }
  const id = String(commentId ?? '')
  const send = (status: Flag) => likeApi.commentLike(id, status)
  return { key: `comment ${id}`, send, lookUp: () => lookUpComment(id) }
}

const pendingKeys = new Set<string>()

/** A reload during the request replaces the post object. Only the new one is still displayed. */
const shownRecord = ({ type, comment }: LikeRequest): LikedRecord =>
  type === 'topic' && topic.value?.uuid === (comment as Post).uuid ? topic.value : comment

export async function toggleLike(request: LikeRequest): Promise<ResponseEnvelope | undefined> {
  const { key, send, lookUp } = targetOf(request)
  if (pendingKeys.has(key)) return undefined
  pendingKeys.add(key)
  const before: Flag = request.comment.isLike ? 1 : 0
  const answer = await confirmChange(
    send(before),
    lookUp,
    ({ isLike }) => (isLike ? 1 : 0) !== before,
  )
  pendingKeys.delete(key)
  if (answer.status !== '0') {
    showOperationError(answer)
    return answer
  }

  const record = shownRecord(request)
  // A record that was reloaded meanwhile may already contain the change.
  if ((record.isLike ? 1 : 0) === before) {
    record.isLike = before ? 0 : 1
    record.likeCount = Math.max(0, (Number(record.likeCount) || 0) + (before ? -1 : 1))
  }
  const { callback, time = 0 } = request
  if (callback && before) callback()
  else if (callback) window.setTimeout(callback, time * 1000)
  return answer
}
