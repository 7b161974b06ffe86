/*
 * Collects the requests around a single post: reading it, reacting to it, managing, reporting and
 * recommending it, and handling its images and files. Methods from `postLoadApi` and
 * `postModeration` are merged in, so callers need just this one object. The methods written here
 * keep no state: they describe a request, hand it to the helper for its HTTP method and return the
 * promise. Actions of the user mostly carry `loginFlag`.
 */
import type {
  AttachmentPreview,
  EnrollAnswer,
  Flag,
  Id,
  LinkCheckResult,
  Post,
  PostCommon,
  RecommendRequest,
  RelatedVideo,
  ShareData,
  UploadedImage,
  ViewerImage,
  VoteAnswer,
} from '../records'
import { getRequest, postRequest, putRequest } from '../requests'
import { early } from '../requests/earlyRequests'
import { path } from '../requests/path'
import { postLoadApi } from './postLoadApi'
import { postModeration } from './postModeration'

/** Contains either the id of a given reason or a reason in the user's own words. */
export interface ReportBody {
  /**
   * The type permits both fields to be filled or both to be blank, so the caller has to make sure
   * that one reason is given.
   */
  optionId: Id | ''
  reason: string | null
}

/**
 * Both kinds of reason are optional by type, so a body without any reason compiles as well.
 */
export interface BarrageReportBody {
  postId: Id
  barrageId: Id
  optionIds?: Id[]
  otherReason?: string
}

/**
 * Here both fields are required: pass an empty list or an empty text for the kind of reason that
 * is not used.
 */
export interface BoardReportBody {
  messageBoardId: Id
  otherReason: string
  optionIdList: Id[]
}

/** `timezoneOffset`: UTC minus local time in minutes, -480 for UTC+8. */
type TimezoneQuery = { timezoneOffset: number; postId?: Id }

/** Only `src/legacy` reads this: it opens the login page if the service rejects a guest. */
const loginFlag = true

/** Milliseconds. Large files take long on slow connections. */
const FILE_TIMEOUT = 300000
/**
 * Spread into the upload requests below. `config` replaces the usual request timeout with five
 * minutes.
 */
const uploadOptions = {
  headers: { 'Content-Type': 'multipart/form-data;' },
  config: { timeout: FILE_TIMEOUT },
}

/**
 * Builds a method for a fixed address that sends its argument unchanged as the body. `B` cannot be
 * inferred from the address, so state it at each use. Requests with an id in the address, or
 * without `loginFlag`, are written out instead.
 */
const poster =
  <B>(url: string) =>
  (data: B) =>
    postRequest<null>({ url, data, loginFlag })

/**
 * The order of the spreads matters: a method defined below replaces one of the same name from
 * `postLoadApi` or `postModeration`, and `postModeration` replaces those of `postLoadApi`.
 */
export const postApi = {
  ...postLoadApi,
  ...postModeration,

  getPostCommon: (id: Id) =>
    getRequest<PostCommon>({ url: path`/qzapi/user/post/common/${id}/get` }),
  // Expects a list of posts even for a single id, so the caller has to pick the post from the
  // array.
  getTopicDetail: (data: Id[]) =>
    postRequest<Post[]>({ url: '/qzapi/app/user/v1/posts/list', data }),
  getRelatedVideo: (postId: Id) =>
    getRequest<{ relatedVideoList: RelatedVideo[] }>({
      url: path`/qzapi/app/user/v1/posts/${postId}/videos`,
    }),
  // Changes data on the service, so calling it again on a rerender is not the same as repeating a
  // read.
  addPostViewCount: (postId: Id) =>
    putRequest<null>({ url: path`/qzapi/app/user/v1/posts/${postId}/checkvc` }),
  videoCheckPcClickPlay: (videoId: Id) =>
    putRequest<null>({ url: path`/qzapi/user/v1/videos/${videoId}/checkpc` }),
  getPostShareInfo: (postId: Id) =>
    getRequest<ShareData>({ url: '/qzapi/app/user/v1/share/post/info', params: { postId } }),
  getShareCounts: (postId: Id) => getRequest<{ shareCount: number }>(early.shareCount(postId)),
  // The values travel as `params`, not as a body, although this is a POST.
  uploadShareAction: (params: { postId: Id; shareTo: 'OSTREL' | 'WECHAT' }) =>
    postRequest<null>({ url: '/qzperson/app/user/v1/share/post', params }),
  // Reads the global configuration, of which just the maximum length of a title is typed here.
  getRecommendTitle: () =>
    getRequest<{ titleMaxLength: number }>({ url: '/qzapi/app/user/v1/global/configuration' }),
  getPostFavoritesStatus: (postId: Id) =>
    getRequest<{ status: string }>({
      url: '/qzperson/app/user/v1/individual/favorites/status',
      params: { postId },
      loginFlag,
    }),

  /** `status` is the state before the change: 0 adds a like, 1 removes it. */
  postLike: (id: Id, status: Flag) =>
    putRequest<null>({ url: '/qzapi/app/user/v1/post/like', data: { id, status }, loginFlag }),
  // Setting and removing a favorite are separate requests. Unlike `postLike`, neither takes the
  // current state, so the caller chooses the method.
  setPostFavorite: (postId: Id) =>
    putRequest<null>({ url: '/qzperson/app/user/v1/post/favorite', data: { postId }, loginFlag }),
  setPostFavoriteCancel: (postId: Id) =>
    putRequest<null>({
      url: '/qzperson/app/user/v1/post/favorite/cancel',
      data: { postId },
      loginFlag,
    }),
  // The id belongs to the address and the answers alone form the body, which is why `poster` does
  // not fit.
  postVote: (postId: Id, data: VoteAnswer[]) =>
    postRequest<null>({ url: path`/qzapi/app/user/v1/posts/${postId}/vote`, data, loginFlag }),
  activityEnroll: poster<{ postId: Id; applyActivityPropertiesList: EnrollAnswer[] }>(
    '/qzapi/app/user/v1/posts/activity/enroll',
  ),
  // The id is sent twice, in the address and in the body. Keep both the same.
  activityDisenroll: (postId: Id) =>
    putRequest<null>({
      url: path`/qzapi/app/user/v1/posts/${postId}/activity/disenroll`,
      data: { postId },
      loginFlag,
    }),
  // Uses the `refresh` endpoint. The offset goes along as a parameter, and `new
  // Date().getTimezoneOffset()` has the sign it needs: -480 for UTC+8.
  topicTopped: (postId: Id, params: TimezoneQuery) =>
    putRequest<null>({ url: path`/qzapi/app/user/v1/posts/${postId}/refresh`, params, loginFlag }),
  topicEnded: (postId: Id, params: TimezoneQuery) =>
    putRequest<null>({
      url: path`/qzapi/app/user/v1/posts/${postId}/terminate`,
      params,
      loginFlag,
    }),
  // Answers with a `uuid`, unlike the neighbouring actions, whose answers carry no data. Callers
  // that need the post afterwards should use this id.
  topicResend: (postId: Id, params: TimezoneQuery) =>
    putRequest<{ uuid: Id }>({
      url: path`/qzapi/app/user/v1/posts/${postId}/reship`,
      params,
      loginFlag,
    }),
  // Recruitment posts have an endpoint of their own, so `topicEnded` is not a substitute.
  recruitmentEnd: (postId: Id, params: TimezoneQuery) =>
    putRequest<null>({
      url: path`/qzapi/app/user/v1/posts/recruit/${postId}/terminate`,
      params,
      loginFlag,
    }),
  changeAdminMode: (data: object) =>
    putRequest<null>({ url: '/qzapi/app/user/v1/users/mode/global', data, loginFlag }),

  reportPost: poster<ReportBody & { postId: Id }>('/qzapi/app/user/v1/post/denounce'),
  reportComment: poster<ReportBody & { commentId: Id }>('/qzapi/app/user/v1/comment/denounce'),
  reportReply: poster<ReportBody & { replyId: Id }>('/qzapi/app/user/v1/reply/denounce'),
  // Sent without `loginFlag`, as is `reportSubtitleNew`, so `poster` cannot replace them without
  // changing the request.
  spaceDenounce: (data: BoardReportBody) =>
    postRequest<null>({ url: '/qzapi/app/user/v1/mask/messageboard/denounce', data }),
  reportSubtitleNew: (data: BarrageReportBody) =>
    postRequest<null>({ url: '/qzapi/app/user/v1/barrage/denounce', data }),
  applyDeletePost: poster<{ postId: Id; reason: string }>('/qzapi/app/user/v1/post/apply/delete'),
  applyDeleteComment: poster<{ commentId: Id; reason: string }>(
    '/qzapi/app/user/v1/post/comment/apply/delete',
  ),
  applyDeleteReply: poster<{ replyId: Id; reason: string }>(
    '/qzapi/app/user/v1/post/comment/reply/apply/delete',
  ),
  applyDeleteMessageBoard: poster<{ messageBoardId: Id; reason: string }>(
    '/qzapi/app/user/v1/messageboard/comment/apply/delete',
  ),

  // `imageId` is optional. Without it, the request names just the post.
  getPreviewImageData: (postId: Id, imageId?: Id) =>
    postRequest<{ images: ViewerImage[] }>({
      url: '/qzapi/app/user/v1/posts/images/get',
      data: { postId, imageId },
    }),
  previewImgMethods: (postId: Id, imageId: Id) =>
    getRequest<unknown>({ url: path`/qzapi/app/user/post/${postId}/image/${imageId}/index` }),
  // The type of the answer is `unknown`, so callers have to check or cast the data before they use
  // it.
  getAllImgList: (postId: Id, data: object) =>
    postRequest<unknown>({ url: path`/qzapi/app/user/post/${postId}/image/metadata`, data }),
  // A PUT that counts a download; it does not fetch the image.
  imageDownloadCount: (id: Id) =>
    putRequest<null>({
      url: path`/qzapi/app/user/v1/gallery/images/${id}/download/count`,
      data: { id },
    }),
  attachPreview: (attachmentId: Id) =>
    getRequest<AttachmentPreview>({
      url: '/qzmedia/app/user/v1/attachments/preview',
      params: { attachmentId },
    }),
  // Passing `options` replaces the default as a whole. `{ onDownloadProgress }` therefore loses
  // the five-minute timeout unless the caller adds `timeout` again. A `responseType` in `options`
  // overrides `arraybuffer`, because it is spread last.
  getAttachDownload: (
    attachmentId: Id,
    options: Record<string, unknown> = { timeout: FILE_TIMEOUT },
  ) =>
    getRequest<unknown>({
      url: path`/qzmedia/app/user/v1/attachments/${attachmentId}/download`,
      config: { responseType: 'arraybuffer', ...options },
    }),
  playMusic: (attachmentId: Id) =>
    getRequest<unknown>({ url: path`/qzmedia/app/user/v1/attachments/${attachmentId}/play` }),

  // Expects one uploaded image, whereas `uploadRemote` expects an array. The two results cannot be
  // handled alike.
  uploadLocal: (data: FormData | string) =>
    postRequest<UploadedImage>({
      url: '/qzrecommend/app/user/v1/recommend/image/upload',
      data,
      ...uploadOptions,
    }),
  uploadRemote: (data: FormData) =>
    postRequest<UploadedImage[]>({
      url: '/qzrecommend/app/user/v1/recommend/images/upload/remote',
      data,
      ...uploadOptions,
    }),
  recommendChannels: () =>
    getRequest<unknown>({ url: '/qzrecommend/app/user/v1/recommend/channels' }),
  channelsRecommend: (data: RecommendRequest) =>
    postRequest<null>({ url: '/qzrecommend/app/user/v1/posts/channels/recommend', data }),
  // Takes the id of a recommendation, judging by the address, not that of the post.
  recommendsCancel: (id: Id) =>
    putRequest<null>({ url: path`/qzrecommend/app/user/v1/channels/recommends/${id}/cancel` }),
  // The link is sent in the body, so its own `?` and `&` need no escaping as they would in an
  // address.
  recommendLinkCheck: (data: { link: string }) =>
    postRequest<LinkCheckResult>({
      url: '/qzrecommend/app/user/v1/recommend/link/check',
      data,
    }),
}
