/*
 * Requests for mask spaces: the profile, permissions, lists of posts, comments and board entries,
 * following, and writing on the message board. Lists are read page by page, from the last loaded
 * entry onwards.
 */
import type {
  BoardClientType,
  BoardMasks,
  EstopCheck,
  FunctionPermission,
  Id,
  MaskComment,
  MaskSpaceUser,
  MessageBoardEntry,
  MessageBoardPage,
  PermissionFunction,
  PostCardItem,
  Time,
} from '../../core/records'
import { getRequest, postRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'

const person = '/qzperson/app/user/v1'
/**
 * New entries are posted to this path itself; lists and replies use paths below it.
 */
const board = '/qzapi/app/user/v1/mask/space/messageboard'

interface PageQuery {
  limit: number
  /** Time of the last loaded entry, sent together with its id. Missing for the first page. */
  lastCreatedTime?: Time
}
/**
 * Each list adds the id of its last entry under a name of its own, such as `lastPostId` or
 * `lastCommentId`.
 */
type SpacePage = PageQuery & { maskId: Id }

export const maskSpaceApi = {
  maskInfo: (maskId: Id) => getRequest<MaskSpaceUser>(early.maskInfo(maskId)),
  // `data` stands after the spread, so that the names are the body whatever `early` supplies.
  getSpaceNodePermission: (names: PermissionFunction[]) =>
    postRequest<FunctionPermission[]>({ ...early.maskPermissions(names), data: names }),

  getSpacePostsList(params: SpacePage & { lastPostId?: Id }) {
    const { url, preKey } = early.maskPosts(params.maskId)
    // The query is cut off because `params` supplies it; otherwise parameters could appear twice
    // in the URL. `preKey` stays as `early` made it.
    return getRequest<PostCardItem[]>({ url: url.split('?')[0], preKey, params })
  },
  getSpaceCommentsList: (params: SpacePage & { lastCommentId?: Id }) =>
    getRequest<MaskComment[]>({ url: '/qzapi/app/user/v1/mask/space/comments/list', params }),
  getSpaceMessageboardsList: (params: SpacePage & { lastMessageBoardId?: Id }) =>
    getRequest<MessageBoardPage>({ url: `${board}/list`, params }),
  // Unlike the other lists, this one arrives inside a single entry, not as an array or a page.
  getLeaveMessageReplyListByLeaveId: (
    params: PageQuery & { parentCommentId: Id; lastCommentReplyId?: Id },
  ) => getRequest<MessageBoardEntry>({ url: `${board}/reply/list`, params }),

  follow: (maskId: Id) =>
    postRequest<null>({ url: `${person}/individual/mask/follow`, data: { maskId } }),
  unfollow: (maskId: Id) =>
    postRequest<null>({ url: `${person}/individual/mask/unfollow`, data: { maskId } }),

  getMaskMessageboardList: () =>
    getRequest<BoardMasks>({ url: `${person}/individual/maskname/list/for/messageboard` }),
  estopCheck: (maskId: Id) =>
    getRequest<EstopCheck>({
      url: '/qzapi/app/user/v1/message/board/estop/precheck',
      params: { maskId },
    }),
  postLeaveMessageComment: (data: {
    content: string
    maskSpaceId: Id
    maskId: Id
    clientType: BoardClientType
  }) => postRequest<null>({ url: board, data }),
  // A reply names its entry by `commentId`, where a new entry has `maskSpaceId`, so the two bodies
  // are not interchangeable.
  postLeaveMessageCommentReply: (data: {
    content: string
    commentId: Id
    maskId: Id
    clientType: BoardClientType
  }) => postRequest<null>({ url: `${board}/reply`, data }),
}
