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

/** 1 newest first, 3 by hotDegree. Also sent as text. */
export type CommentSort = 1 | 3

/** What comments and replies share. */
export interface CommentText {
  /** Of a reply: the comment it belongs to. */
  commentId: Id
  maskId: Id
  maskName: string
  maskType: MaskTypeNumber
  /** Wrote the post. */
  isOwner: Flag
  isGuest: Flag
  maskStrings?: MaskString[]
  /** HTML with markers. */
  content: string
  /** Order of the files and pictures. Null on replies. */
  attachments?: JsonText<AttachmentEntry[]> | null
  /** The files, under two spellings: send both, read either. */
  attachmentList?: PostAttachment[]
  attachmetList?: PostAttachment[]
  images?: PostImage[]
  videos?: PostVideo[]
  emojiList: EmojiItem[]
  matchedWordsDetail?: MatchedWord[]
  /** Also the paging cursor: it comes back unchanged. */
  createTime: Time
  /** Above 0: pinned. */
  isTop: number
  /** "top" also means pinned. */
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
  /** Running number in the post. */
  floor: number
  hotDegree: number
  /** 1: belongs to the folded list. */
  isSpam: Flag
  commentReplyList: CommentReplyPage
  /** Only in the moderators' list, where replies stand between comments. */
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
  /** More replies after the last one. */
  allowUp: boolean
}

/** top and hot only have to be present to offer the switch. */
export interface CommentAdminPermissions {
  allowDelete?: Flag
  allowTransferToReview?: Flag
  top?: number
  hot?: number
}

export interface CommentPageResult {
  /** Pinned. */
  top: CommentRecord[]
  list: CommentRecord[]
  /** Comments and replies of the post together. */
  page: { totalRows: number }
  /** Size of the folded list. */
  spamCount?: number
  /** More above the first item. */
  allowDown: boolean
  /** More below the last item. */
  allowUp: boolean
  emojiData: EmojiItem[]
}

export interface CommentPageRequest {
  postId: Id
  /** Set: answer with the page that holds this comment. */
  commentId?: Id | null
  page: CommentPageCursor
  sortBy?: CommentSort | `${CommentSort}`
  /** Only comments by these masks; empty or null: all. */
  maskIds?: Id[] | null
}

/** Empty texts on a first page. */
export interface CommentPageCursor {
  /** 0: the page below the last item. 1: the page above the first one. */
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

/** List of all comments and replies for moderators. */
export interface PatrolPage {
  top: CommentRecord[]
  list: CommentRecord[]
  page: { totalPages: number; totalRows: number }
  emojiData: EmojiItem[]
}

/** Asked before something is written. */
export interface EstopCheck {
  /** 1: writing now bans the user from writing until estopDate. */
  estopFlag: Numeric
  estopDate?: Millis
}

export interface CommentPrecheck extends EstopCheck {
  /** 1: this mask will be shown as linked with the user's other nicknames here. */
  maskStringsFlag: Flag
}

export interface AiConfig {
  /** 1: the summary starts open. */
  aiPostSummaryDefaultStyle: Flag
  aiCommentSummaryDefaultStyle: Flag
}

export interface AiSummaryData {
  /** Markdown. */
  summary: string
  /** The user's vote: 1 liked, 2 disliked. */
  status: 0 | 1 | 2
  /** 1: show it. */
  summaryStatus: Flag
  likeCount: number
  dislikeCount: number
}
