import type { Id, Millis, Numeric, Time } from './basics'
import type { MaskKind } from './masks'
import type { EmojiItem } from './media'

export interface UnreadCounts {
  interactiveMessageCount: Numeric
  systemMessageCount: Numeric
  subscriptionMessageCount: Numeric
}

/**
 * Tells the user that somebody reacted to them. The client reads ids from the query of the URLs:
 * `maskId` for a person, `resourceId` for an entry on a message board. URLs of such entries also
 * have `resourceType=MESSAGE_BOARD`.
 */
export interface InteractingMessage {
  id: Id
  messageTime: Time
  /** Users can have several names (masks). This is the id of the one that received the message. */
  maskId?: Id
  /** The user who did something; `content` says what. */
  mainBody: {
    avatarUrl: string
    maskName: string
    maskType: MaskKind
    maskJumpUrl: string
    content: string
  }
  /** Owner of the message board that the message is about. */
  tail?: { avatarUrl: string; maskName: string; maskType: MaskKind; jumpUrl: string }
  extension: MessageExtension[]
}

/**
 * "title" is the title of the post concerned. Of the other texts, the page shows only the first. A
 * "message" was written on the message board of `tail`.
 */
export interface MessageExtension {
  style: 'message' | 'comment' | 'subtitle' | 'title'
  content: string
  jumpUrl: string
}

export interface SystemMessage {
  id: Id
  messageTime: Time
  /** Users can have several names (masks). This is the id of the one that received the message. */
  maskId?: Id
  /** `mapping[name]` replaces ${name} in `content`. `mapping.endTime` is in milliseconds. */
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
  /** Contains "COMMENT" if the message is about a comment. */
  contentType: string
}

/** Positions of a word to highlight in the text. `endIndex` is that of its last character. */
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
  /** Pages for older versions of the app open this address instead of `url`. */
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
  title: string
  postUrl: string
}

/** A comment, as listed on its author's public page. */
export interface MaskComment {
  commentId: Id
  createDate: Millis
  content: string
  sectionName: string
  title: string
  /** URL of the post. Its parameter `commentId` makes the post open at the comment. */
  postUrl: string
}

export interface MessageBoardPage {
  list: MessageBoardEntry[]
  emojiData: EmojiItem[]
  totalCount: number
}

/** An entry of a message board. With a `commentReplyId` it is a reply to an entry. */
export interface MessageBoardEntry {
  commentId: Id
  commentReplyId?: Id
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
  content: string
  /** Addresses of the pictures. */
  images?: string[]
  createTime: Time
  replyCount?: number
  /** The message board shows only the first replies. The entry's own page loads all, in parts. */
  commentReplyList?: MessageBoardEntry[]
  /** Missing on the message board, where `MessageBoardPage` contains the emojis of all entries. */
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
