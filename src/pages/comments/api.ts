/*
 * Gathers the requests of the comment area in one object: reading pages of comments, moderating,
 * checking before sending, and sending. Comments and replies have separate methods because their
 * URLs differ. Apart from `getReplyImgUpload`, the methods written out here start a request and
 * return its promise.
 */
import { likeApi } from '../../content/likes/likeApi'
import { getCommentReplyListApi } from '../../core/api/lookUps'
import type {
  CommentPageRequest,
  CommentPageResult,
  CommentPrecheck,
  Id,
  Mask,
} from '../../core/records'
import { getRequest, postRequest, putRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'
import { path } from '../../core/requests/path'
import type { SendCommentRequest, SendReplyRequest } from './types'

/**
 * A constant of this name allows the shorthand in the requests below. The page requests made by
 * `pageOf` don't set it.
 */
const loginFlag = true
type Switch = 0 | 1

/**
 * Fixes the URL now and takes the position in the list with each call. The request is a POST, so
 * the position travels in its body.
 */
const pageOf = (url: string) => (data: CommentPageRequest) =>
  postRequest<CommentPageResult>({ url, data })

export const commentApi = {
  // Unlike the other lists, this one gets its whole request, including the URL, from
  // `early.comments`.
  getCommentListApi: (data: CommentPageRequest) =>
    postRequest<CommentPageResult>(early.comments(data)),
  getWaterListApi: pageOf('/qzapi/app/user/v1/post/spam/comment/list/get'),
  getCommentReplyListApi,
  ...likeApi,

  // The id in the URL is all that is sent. This is a POST, while approving, pinning and ranking
  // use PUT.
  commentTurnAudit: (commentId: Id) =>
    postRequest<null>({
      url: path`/mngapi/app/mng/v1/comments/${commentId}/turn/audit`,
      loginFlag,
    }),
  // The state is part of the URL, so the same method switches in both directions.
  toTopForComment: (commentId: Id, state: Switch) =>
    putRequest<null>({
      url: path`/mngapi/app/mng/v1/comments/${commentId}/top/${state}`,
      loginFlag,
    }),
  // The spelling `commentReplys` belongs to the URL: keep it in all the reply methods.
  toTopForReply: (replyId: Id, state: Switch) =>
    putRequest<null>({
      url: path`/mngapi/app/mng/v1/commentReplys/${replyId}/top/${state}`,
      loginFlag,
    }),
  replyTurnAudit: (replyId: Id) =>
    postRequest<null>({
      url: path`/mngapi/app/mng/v1/commentReplys/${replyId}/turn/audit`,
      loginFlag,
    }),
  commentAuditApprove: (commentId: Id) =>
    putRequest<null>({
      url: path`/mngapi/app/mng/v1/comments/${commentId}/audit/approve`,
      loginFlag,
    }),
  replyAuditApprove: (replyId: Id) =>
    putRequest<null>({
      url: path`/mngapi/app/mng/v1/commentReplys/${replyId}/audit/approve`,
      loginFlag,
    }),
  /** `state` 1: the comment can't become a "hot comment". 0: it can again. */
  commentDisableRanking: (commentId: Id, state: Switch) =>
    putRequest<null>({
      url: path`/mngapi/app/mng/v1/comments/disableRanking/${commentId}/${state}`,
      loginFlag,
    }),
  // Here the id comes after the name of the action, in `top` before it.
  replyDisableRanking: (replyId: Id, state: Switch) =>
    putRequest<null>({
      url: path`/mngapi/app/mng/v1/commentReplys/disableRanking/${replyId}/${state}`,
      loginFlag,
    }),

  checkMaskStringsAndEstopForComment: (postId: Id, maskId: Id) =>
    getRequest<CommentPrecheck>({
      url: path`/qzapi/app/user/v1/posts/comments/precheck/${postId}/${maskId}`,
      // The service also expects the ids as query parameters.
      params: { postId, maskId },
      loginFlag,
    }),
  // The URL contains just the comment's id, so `maskId` reaches the service solely as a query
  // parameter.
  checkMaskStringsAndEstopForReply: (commentId: Id, maskId: Id) =>
    getRequest<CommentPrecheck>({
      url: path`/qzapi/app/user/v1/posts/comments/${commentId}/reply/estop/precheck`,
      params: { commentId, maskId },
      loginFlag,
    }),
  // Resolves to the id of the new comment, not to the comment itself.
  sendComment: (postId: Id, data: SendCommentRequest) =>
    postRequest<{ commentId: Id }>({
      url: path`/qzapi/app/user/v1/posts/${postId}/comment`,
      data,
      loginFlag,
    }),
  // The URL names the comment but not its post, so callers need no post id here.
  sendReply: (commentId: Id, data: SendReplyRequest) =>
    postRequest<{ replyId: Id }>({
      url: path`/qzapi/app/user/v1/posts/comments/${commentId}/reply`,
      data,
      loginFlag,
    }),
  // This path begins with `/qzperson`, unlike the other user requests here, which begin with
  // `/qzapi`.
  getPostMaskList: (postId: Id) =>
    getRequest<Mask[]>({
      url: path`/qzperson/app/user/v1/posts/${postId}/comments/masks`,
      loginFlag,
    }),

  /** Returns the first page and the pinned comments. */
  getCommentListPin: pageOf('/qzapi/app/user/v1/post/comment/list/pin'),
  /** Returns the last page. */
  getCommentListUnpin: pageOf('/qzapi/app/user/v1/post/comment/list/unpin'),
  getWaterListUnpin: pageOf('/qzapi/app/user/v1/post/spam/comment/list/unpin'),

  // Sends nothing: it returns the URL, and the upload is up to the caller.
  getReplyImgUpload: (sectionId: Id) => path`/qzapi/app/user/v1/images/${sectionId}/upload`,
}
