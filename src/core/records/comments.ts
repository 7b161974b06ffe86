import type { Flag, Id, JsonText, Millis, Numeric, Time } from './basics'
import type { MaskString, MaskTypeNumber } from './masks'
import type {
  AttachmentEntry,
  EmojiItem,
  MatchedWord,
  PostAttachment,
  PostImage,
  PostVideo,
} from './media'
import type { ReviewStatus } from './reviewStatus'

/** 1: newest first; 3: most popular first (by `hotDegree`). Some requests send it as text. */
export type CommentSort = 1 | 3

export interface CommentText {
  /** In a ReplyRecord: the comment that it belongs to. */
  commentId: Id
  /** A mask is a name under which a user writes: real name, organisation or nickname. */
  maskId: Id
  maskName: string
  maskType: MaskTypeNumber
  /** 1: the post's author wrote this. */
  isOwner: Flag
  isGuest: Flag
  maskStrings?: MaskString[]
  /** HTML in which markers like [emoji:5] stand for emojis, pictures, videos and mentions. */
  content: string
  /** Ids of the files and pictures below the text, in display order. Null for replies. */
  attachments?: JsonText<AttachmentEntry[]> | null
  /** Data of the files, in either field: the services also use the misspelled name. */
  attachmentList?: PostAttachment[]
  attachmetList?: PostAttachment[]
  images?: PostImage[]
  videos?: PostVideo[]
  emojiList: EmojiItem[]
  matchedWordsDetail?: MatchedWord[]
  /** Also part of the paging cursor: requests for further pages send it back unchanged. */
  createTime: Time
  /** Above 0: pinned. */
  isTop: number
  /** "top": pinned, like `isTop` above 0. */
  dataType?: string
  status: ReviewStatus
  deleteType?: number
  isLike: Flag
  likeCount: number
  isSelf: Flag
  isReport: Flag
  isRequestDeletion: Flag
  isDisableRanking?: Flag
  adminPermissionVo?: CommentAdminPermissions
}

export interface CommentRecord extends CommentText {
  /** Position in the post, counted from 1. */
  floor: number
  hotDegree: number
  /** 1: spam, which is collapsed at the end of the unfiltered comment list. */
  isSpam: Flag
  commentReplyList: CommentReplyPage
  // The next two fields are only set for replies in a PatrolPage, which also contains comments.
  replyId?: Id
  isCommentReply?: Flag
}

export interface ReplyRecord extends CommentText {
  commentReplyId: Id
}

export interface CommentReplyPage {
  top: ReplyRecord[]
  list: ReplyRecord[]
  page: { totalRows: number }
  /** True if more replies follow the last one. */
  allowUp: boolean
}

/**
 * Actions in the comment's menu for moderators. `top` (pin) and `hot` (exclude from rankings) are
 * offered if the field exists, even if it is 0.
 */
export interface CommentAdminPermissions {
  allowDelete?: Flag
  allowTransferToReview?: Flag
  top?: number
  hot?: number
}

export interface CommentPageResult {
  /** Pinned comments. */
  top: CommentRecord[]
  list: CommentRecord[]
  /** `totalRows` counts comments and replies of the whole post. */
  page: { totalRows: number }
  spamCount?: number
  /** True if earlier pages exist above the first item. Dragging the list down loads them. */
  allowDown: boolean
  /** True if more pages follow the last item. Dragging the list up loads them. */
  allowUp: boolean
  emojiData: EmojiItem[]
}

export interface CommentPageRequest {
  postId: Id
  /** If set, the response is the page that contains this comment. */
  commentId?: Id | null
  page: CommentPageCursor
  sortBy?: CommentSort | `${CommentSort}`
  /** Only comments written under these names; empty or null: all comments. */
  maskIds?: Id[] | null
}

/** In requests for the first page, the `first…` and `last…` fields are empty strings or missing. */
export interface CommentPageCursor {
  /** Contrary to its name, 0 requests the comments after the last one, 1 those before the first. */
  isNext: Flag
  pageSize: number
  firstCreationDate?: Time
  firstCommentId?: Id
  firstCommentHotDegree?: Numeric
  firstIsSpam?: Flag
  lastCreationDate?: Time
  lastCommentId?: Id
  lastCommentHotDegree?: Numeric
  lastIsSpam?: Flag
  curPage?: number
}

export interface ReplyPageRequest {
  commentId: Id
  page: { isNext: 0; pageSize: number; lastCreationDate?: Time }
  maskIds?: Id[] | null
}

/** One page of the list in which moderators see all comments and replies of a post. */
export interface PatrolPage {
  top: CommentRecord[]
  list: CommentRecord[]
  page: { totalPages: number; totalRows: number }
  emojiData: EmojiItem[]
}

/** Result of the check before publishing: users who publish too much in one day are banned. */
export interface EstopCheck {
  /** 1: if the user publishes this text, they can't write any more until `estopDate`. */
  estopFlag: Numeric
  estopDate?: Millis
}

export interface CommentPrecheck extends EstopCheck {
  /**
   * 1: readers will see that the user's nicknames in this post belong to one person, because there
   * are three or more.
   */
  maskStringsFlag: Flag
}

export interface AiConfig {
  /** 1: the summary is expanded at first. */
  aiPostSummaryDefaultStyle: Flag
  aiCommentSummaryDefaultStyle: Flag
}

export interface AiSummaryData {
  /** Markdown. */
  summary: string
  /** The user's vote: 1 liked, 2 disliked. */
  status: 0 | 1 | 2
  /** 1: the summary may be shown. */
  summaryStatus: Flag
  likeCount: number
  dislikeCount: number
}
