import type { Id, Millis, Numeric, Time } from './basics'
import type { MaskKind } from './masks'
import type { EmojiItem } from './media'

export interface UnreadCounts {
  interactiveMessageCount: Numeric
  systemMessageCount: Numeric
  subscriptionMessageCount: Numeric
}

/** Addresses name their target in the query: maskId, or resourceType "MESSAGE_BOARD" and resourceId. */
export interface InteractingMessage {
  id: Id
  messageTime: Time
  /** The user's mask it was sent to. */
  maskId?: Id
  /** Who acted. content: what they did. */
  mainBody: {
    avatarUrl: string
    maskName: string
    maskType: MaskKind
    maskJumpUrl: string
    content: string
  }
  /** Whose message board it concerns. */
  tail?: { avatarUrl: string; maskName: string; maskType: MaskKind; jumpUrl: string }
  extension: MessageExtension[]
}

/** The text is the first "message", "comment" or "subtitle"; its source the first "message" or "title". */
export interface MessageExtension {
  style: 'message' | 'comment' | 'subtitle' | 'title'
  content: string
  jumpUrl: string
}

export interface SystemMessage {
  id: Id
  messageTime: Time
  /** The user's mask it was sent to. */
  maskId?: Id
  /** ${name} in content stands for mapping[name]. "endTime" holds milliseconds. */
  body: { content: string; mapping?: Record<string, { value: string; jumpUrl?: string }> }
  jumpUrl?: string
}

export interface SubscribedMessage {
  id: Id
  time: Time
  avatar: string
  maskId: Id
  maskName: string
  maskType: MaskKind
  maskUrl: string
  title: string
  summary: string
  titleHitWords: HitWord[]
  summaryHitWords: HitWord[]
  comments: number
  view: number
  publishTime: Millis
  contentUrl: string
  publishSection: string
  /** With "COMMENT" in it: a comment. */
  contentType: string
}

/** Positions in the text, both ends included. */
export interface HitWord {
  indices: { startIndex: number; endIndex: number }[]
}

export interface FavoriteItem {
  postId: Id
  title: string
  sectionName?: string
  viewCount: number
  commentCount: number
  pexUrl?: string
  url: string
  /** The older build reads this address. */
  postUrl?: string
  topics?: string[]
  lastFavoriteTime: Time
}

export interface FollowedMask {
  maskId: Id
  maskName: string
  avatarUrl: string
  maskType: MaskKind
  lastFollowTime: Time
}

export interface FollowedTopic {
  topicId: Id
  topicName: string
  lastFollowTime: Time
}

export interface JoinedCircle {
  groupId: Id
  name: string
  logoUrl: string
  maskType?: MaskKind
  lastJoinedTime: Time
}

export interface MyCommentItem {
  commentId: Id
  createDate: Millis
  authorMaskId: Id
  content: string
  /** Title of the post. */
  title: string
  postUrl: string
}

/** Comment on a mask's public page. */
export interface MaskComment {
  commentId: Id
  createDate: Millis
  content: string
  sectionName: string
  title: string
  /** Carries "&commentId=". */
  postUrl: string
}

export interface MessageBoardPage {
  list: MessageBoardEntry[]
  emojiData: EmojiItem[]
  totalCount: number
}

/** Entry of a message board, or with commentReplyId a reply to one. */
export interface MessageBoardEntry {
  commentId: Id
  commentReplyId?: Id
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
  content: string
  /** Addresses. */
  images?: string[]
  createTime: Time
  replyCount?: number
  /** The first ones on a board, a page of them when asked for. */
  commentReplyList?: MessageBoardEntry[]
  /** Only with a page of replies. */
  emojiData?: EmojiItem[]
}

export interface FeedbackRequest {
  content: string
  imageIds: Id[]
  attachmentIds: Id[]
  anonymity: boolean
  appVersion: string
  systemVersion: string
  deviceModel: string
  systemType: 'CORVEL' | 'IOS' | 'ANDROID'
}
