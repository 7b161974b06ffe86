import { StatusCode } from '../env'
import type { CommentRecord, CommentText, Id, Post, ReplyPageRequest } from '../records'
import { REMOVED, type ReviewStatus } from '../records/reviewStatus'
import { postRequest, type ResponseEnvelope } from '../requests'
import { postLoadApi } from './postLoadApi'

/**
 * The current state of a post, comment or file. It shows whether a change was saved whose response
 * never arrived. Deleted posts and comments have the status `REMOVED`.
 */
type Found<T> = Promise<ResponseEnvelope<Partial<T>>>

const removed = { status: '0', data: { status: REMOVED } } as const

export async function lookUpPost(uuid: Id): Found<Post> {
  const answer = await postLoadApi.getTopDetail(uuid)
  return answer.status === StatusCode.POST_GONE ? removed : answer
}

export async function lookUpMediaFile(
  kind: 'images' | 'videos' | 'attachments',
  id: Id,
  postId: Id,
): Found<{ status: ReviewStatus }> {
  const { status, data } = await postLoadApi.getTopDetail(postId)
  return { status, data: data?.[kind]?.find((medium) => medium.id === id) }
}

export const getCommentReplyListApi = (data: ReplyPageRequest) =>
  postRequest<CommentRecord>({ url: '/qzapi/app/user/v1/post/comment/reply/list/get', data })

export async function lookUpComment(commentId: Id, replyId?: Id): Found<CommentText> {
  if (!commentId) return { status: '' }
  const page = { isNext: 0, pageSize: 200 } as const
  const answer = await getCommentReplyListApi({ commentId, page, maskIds: [] })
  if (answer.status === StatusCode.COMMENT_GONE) return removed
  if (!replyId || !answer.data) return answer
  const { top = [], list = [], allowUp } = answer.data.commentReplyList ?? {}
  const reply = [...(top ?? []), ...(list ?? [])].find((one) => one.commentReplyId === replyId)
  // `allowUp`: the response does not contain all replies, so the missing one may still exist.
  return reply || allowUp ? { status: answer.status, data: reply } : removed
}
