/*
 * Collects the requests of the user's own pages, from messages and favourites to feedback. The
 * three kinds of messages share one factory, so a change there reaches all of them. Many lists
 * start from `early`, which describes requests that the HTML page may have made already; the
 * others write their address here.
 */
import { userApi } from '../../core/api/userApi'
import type {
  FavoriteItem,
  FeedbackRequest,
  FollowedMask,
  FollowedTopic,
  Id,
  InteractingMessage,
  JoinedCircle,
  MaskRecord,
  MyCommentItem,
  SubscribedMessage,
  SystemMessage,
  Time,
  UnreadCounts,
} from '../../core/records'
import { deleteRequest, getRequest, postRequest } from '../../core/requests'
import {
  type EarlyRequest,
  early,
  type MessageTab,
  messagePaths,
} from '../../core/requests/earlyRequests'

/**
 * Request for any page of a list. The script in the HTML page may have requested the first one
 * already: `preKey` finds its response.
 */
const pageOf = ({ url, preKey }: EarlyRequest, params: object) => ({
  url: url.split('?')[0],
  preKey,
  params,
})

/** Users can have several names: `maskId` is the id of one of them. Empty: all names. */
export interface UnreadMessages {
  /**
   * These are the messages to load for `unread` and the messages to mark for `markRead`, which
   * take the same body.
   */
  messageIds: Id[]
  maskId: Id | null
}

export interface ReadMessagesRequest {
  /** Unread messages, which the response leaves out because they have their own request. */
  exclusiveIds: Id[]
  maskId: Id
  /** Time of the last message shown. Null for the first page. */
  lastMessageTime: Time | null
  /**
   * Forms the cursor together with lastMessageTime, so both should come from the same message.
   */
  lastMessageId: Id | null
  limit: number
}

/**
 * Builds the four requests for one kind of message. The ids from unreadIds are the input for
 * unread, and history takes them as exclusiveIds so that no message appears twice. The tab chooses
 * the addresses, while the type parameter only describes the responses.
 */
const inbox = <Message>(tab: MessageTab) => ({
  // pageOf cuts the query off the early address because params supplies it: "/list?limit=20"
  // becomes "/list". Otherwise parameters could be sent twice.
  unreadIds: (params: { maskId: Id; limit: number }) =>
    getRequest<{ messageIds: Id[] }>(pageOf(early.unreadMessageIds(tab), params)),
  // data comes after the spread, so this body is the one sent. It includes maskId, which
  // early.newMessages doesn't receive.
  unread: (data: UnreadMessages) =>
    postRequest<Message[]>({ ...early.newMessages(tab, data.messageIds), data }),
  history: (data: ReadMessagesRequest) => postRequest<Message[]>(early.readMessages(tab, data)),
  // The path segment comes from messagePaths, not from the tab's own name.
  markRead: (data: UnreadMessages) =>
    postRequest<null>({ url: `/qzperson/app/user/v1/messages/${messagePaths[tab]}/read`, data }),
})
/**
 * Nothing checks the type argument against the tab, so the two must be kept in step by hand.
 */
const interacting = inbox<InteractingMessage>('interacting')
const system = inbox<SystemMessage>('system')
const subscribed = inbox<SubscribedMessage>('subscribed')

/**
 * Flattens the three inboxes into one object, with the kind of message as prefix. The members are
 * the inbox functions themselves and take the same parameters.
 */
export const messageApi = {
  getUnredCount: () => getRequest<UnreadCounts>(early.messageCount()),
  interactingUnreadId: interacting.unreadIds,
  interactingMessageList: interacting.unread,
  interactingMessageHistroy: interacting.history,
  interactingRead: interacting.markRead,
  systemUnreadId: system.unreadIds,
  systemMessageList: system.unread,
  systemMessageHistroy: system.history,
  systemRead: system.markRead,
  subscribedUnreadId: subscribed.unreadIds,
  subscribedMessageList: subscribed.unread,
  subscribedMessageHistroy: subscribed.history,
  subscribedRead: subscribed.markRead,
  messageboardJumpData: (resourceId: Id) =>
    getRequest<{ maskId: Id; jumpId: Id }>({
      url: '/qzapi/app/user/v1/messageboard/jump/data',
      params: { resourceId },
    }),
}

export const collectApi = {
  // Time and post id of the last favourite form the cursor; both are empty strings for the first
  // page.
  getCollectList: (params: { lastFavoriteTime: Time; lastPostId: Id; limit: number }) =>
    getRequest<FavoriteItem[]>(pageOf(early.favourites(), params)),
}

/**
 * One address serves both directions: POST follows a mask and DELETE unfollows it.
 */
const follow = '/qzperson/app/user/v1/individual/follow/mask'

export const followApi = {
  // Of the three lists here, only this one may have been requested early, so it goes through
  // pageOf to keep the preKey.
  getFollowPersonList: (params: { lastFollowTime: Time; lastFollowMaskId: Id; limit: number }) =>
    getRequest<FollowedMask[]>(pageOf(early.followedMasks(), params)),
  getFollowTopicList: (params: { lastFollowTime: Time; lastTopicId: Id; limit: number }) =>
    getRequest<FollowedTopic[]>({
      url: '/qzperson/app/user/v1/individual/myfollow/topic/list',
      params,
    }),
  getFollowGroupList: (params: { lastJoinedTime: Time; lastJoinedGroupId: Id; limit: number }) =>
    getRequest<JoinedCircle[]>({ url: '/qzapi/app/user/v1/groups/individual/list', params }),
  doFollow: (data: object) => postRequest<null>({ url: follow, data }),
  cancelFollow: (data: object) => deleteRequest<null>({ url: follow, data }),
}

export const myCommentApi = {
  getReplyList: (data: { lastCreatedTime: Time; lastCommentId: Id; maskId: Id; limit: number }) =>
    postRequest<MyCommentItem[]>(early.myComments(data)),
}

export const spaceHomeApi = {
  getJoinedDays: () => getRequest<unknown>({ url: '/qzperson/app/user/v1/individual/joiningtime' }),
  getTopCounts: () => getRequest({ url: '/qzperson/app/user/v1/individual/homepage/top' }),
  getMaskNameList: userApi.getMaskNameList,
  // Takes many ids, so that the authors of a whole page of comments need one request.
  getAuthorByMaskId: (maskIds: Id[]) =>
    postRequest<MaskRecord[]>({ url: '/qzperson/app/user/v1/mask/list/get', data: { maskIds } }),
  getMyCommentList: (data: object) =>
    postRequest({ url: '/qzapi/v1/comment/individual/list/get', data }),
  getLeaveMsgList: (data: object) =>
    postRequest({ url: '/qzapi/v1/individual/messageboard/list/get', data }),
}

const MINUTE = 60_000

export const feedbackApi = {
  // The timeout is 5 × 60,000 = 300,000 milliseconds, which gives this request five minutes.
  feedback: (data: FeedbackRequest) =>
    postRequest({
      url: '/qzapi/app/user/v1/feedback',
      data,
      config: { timeout: 5 * MINUTE },
    }),
}
