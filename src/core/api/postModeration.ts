/*
 * Sends the moderation requests for posts, comments, replies, images, attachments, videos and
 * message boards. The local `post` and `put` helpers add `loginFlag` and type the answer as null,
 * so they suit calls whose answer holds no data. The two reads call the request functions
 * directly, because their answers have a type of their own. Ids in a URL go through the `path`
 * tag, while fixed URLs are plain strings with the ids in the body.
 */
import type { DeleteRequest, Flag, Id, PatrolPage, TransferSection } from '../records'
import { getRequest, postRequest, putRequest } from '../requests'
import { path } from '../requests/path'

interface PatrolRequest {
  postId: Id
  /**
   * The type admits no sort value but 0.
   */
  sortBy: 0
  pageParam: { curPage: number; pageSize: number }
}

/** Unlike `DeleteRequest`, this neither deducts points from the author nor sends them a notice. */
interface MediaRejection {
  /**
   * Entries may be null, so code that reads this list must allow for gaps.
   */
  reasonIdList: (Id | null)[]
  memo: string
  imageId?: Id
  videoId?: Id
}
/**
 * Callers must fill `idList` even for a single item, because no method here derives it from the
 * `id` in the URL.
 */
type ItemsDeletion = DeleteRequest & { idList: Id[] }

const loginFlag = true
/**
 * A call without `data` passes `data: undefined`.
 */
const post = (url: string, data?: object) => postRequest<null>({ url, data, loginFlag })
const put = (url: string, data?: object) => putRequest<null>({ url, data, loginFlag })

export const postModeration = {
  setPostReview: (id: Id) => post(path`/mngapi/app/mng/v1/posts/${id}/transfer/review`),
  approvePost: (id: Id) => put(path`/mngapi/app/mng/v1/posts/${id}/audit/approve`),
  // Takes the same body as `deletePost`, but goes by PUT to the `audit/delete` endpoint. The two
  // are separate calls on the server, so don't swap them.
  delPost: (id: Id, data: DeleteRequest) =>
    put(path`/mngapi/app/mng/v1/posts/${id}/audit/delete`, data),
  deletePost: (id: Id, data: DeleteRequest) =>
    post(path`/mngapi/app/mng/v1/posts/${id}/delete`, data),

  setCommentReview: (id: Id) => post(path`/mngapi/app/mng/v1/comments/${id}/turn/audit`),
  deleteComment: (id: Id, data: ItemsDeletion) =>
    post(path`/mngapi/app/mng/v1/comments/${id}/delete`, data),
  setReplyReview: (id: Id) => post(path`/mngapi/app/mng/v1/commentReplys/${id}/turn/audit`),
  deleteReply: (id: Id, data: ItemsDeletion) =>
    post(path`/mngapi/app/mng/v1/commentReplys/${id}/delete`, data),

  imageTransfer: (id: Id) => post(path`/mngapi/app/mng/v1/images/${id}/transfer/review`),
  imageApprove: (id: Id) => post(path`/mngapi/app/mng/v1/images/approve/${id}/audit/approve`),
  // The URL names no image, so only `data` can tell the server which one is meant.
  imageDisapprove: (data: MediaRejection) => put('/mngapi/app/mng/v1/images/disapprove', data),
  imageDel: (id: Id, data: MediaRejection) =>
    post(path`/mngapi/app/mng/v1/images/${id}/delete`, data),

  // Attachments and videos use PUT here, whereas images and posts use POST for their
  // `transfer/review` call. Keep each verb with its endpoint when copying a line.
  attachTransfer: (id: Id) => put(path`/mngapi/app/mng/v1/attachments/${id}/transfer/review`),
  attachApprove: (id: Id) => put(path`/mngapi/app/mng/v1/attachments/${id}/audit/approve`),
  attachDisapprove: (id: Id, data: ItemsDeletion) =>
    put(path`/mngapi/app/mng/v1/attachments/${id}/disapprove`, data),
  attachDel: (id: Id, data: ItemsDeletion) =>
    post(path`/mngapi/app/mng/v1/attachments/${id}/delete`, data),

  videoTransfer: (id: Id) => put(path`/mngapi/app/mng/v1/videos/approve/${id}/transfer/review`),
  videoApprove: (id: Id) => put(path`/mngapi/app/mng/v1/videos/approve/${id}/audit/approve`),
  // The intersection makes `videoId` required, since the URL doesn't contain it.
  videoDisapprove: (data: ItemsDeletion & { videoId: Id }) =>
    put('/mngapi/app/mng/v1/videos/disapprove', data),
  videoDel: (id: Id, data: MediaRejection) =>
    post(path`/mngapi/app/mng/v1/videos/${id}/delete`, data),
  messageBoardDel: (data: DeleteRequest & { messageBoardId: Id }) =>
    post('/mngapi/app/mng/v2/messageboard/delete', data),

  // The new value is the last part of the URL and there is no body: id 12 with value 1 gives
  // `posts/12/isSharable/1`.
  setPostShareable: (id: Id, value: Flag) =>
    put(path`/mngapi/app/mng/v1/posts/${id}/isSharable/${value}`),
  setPostTop: (id: Id, value: Flag) => put(path`/mngapi/app/mng/v1/posts/${id}/isTop/${value}`),
  setDisableRanking: (id: Id, value: Flag) =>
    put(path`/mngapi/app/mng/v1/posts/${id}/disableRanking/${value}`),
  // Takes any number rather than a `Flag`, so the compiler doesn't limit the range.
  setPostWatermarks: (id: Id, value: number) =>
    put(path`/mngapi/app/mng/v1/posts/${id}/copy/forbid/${value}`),
  setInvisible: (id: Id, value: Flag) => put(path`/mngapi/app/mng/v1/posts/${id}/hide/${value}`),

  getTransferSections: (id: Id) =>
    getRequest<TransferSection[]>({ url: path`/mngapi/app/mng/v1/posts/transfer/sections/${id}` }),
  transferSections: (data: { postId: Id; sectionId: Id; categoryId: Id }) =>
    post('/mngapi/app/mng/v1/posts/transfer', data),
  // The id in the URL and `data.postId` are passed separately, and nothing here checks that they
  // agree.
  getPatrolList: (id: Id, data: PatrolRequest) =>
    postRequest<PatrolPage>({ url: path`/mngapi/app/mng/v1/post/${id}/patrol`, data, loginFlag }),
}
