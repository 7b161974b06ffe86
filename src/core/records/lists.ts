import type { Flag, Id, Millis, Numeric, Time } from './basics'
import type { MaskKind } from './masks'
import type { EmojiItem } from './media'

export interface Category {
  id: Id
  categoryName: string
}

export interface ListAuthor {
  maskId?: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
}

export interface CardImage {
  url: string
  width?: number
  height?: number
  extension?: string
}

export interface CardVideo {
  imgUrl: string
  totalTime: string
  /** Cannot be shown. */
  publicError?: boolean
}

/** Post in a list. */
export interface PostCardItem {
  /** The post's uuid. */
  postId: Id
  /** "special": a special subject, no post behind it. */
  topicType?: string
  url: string
  /** Opened first, then h5url, then url. */
  pexUrl?: string
  h5url?: string
  title: string
  summary?: string
  author: ListAuthor
  /** Cursor of most lists, with postId. */
  creationDate: Millis
  /** Read where creationDate is missing. */
  createTime?: Millis
  /** Read first in newspaper lists. */
  creationTime?: Millis
  lastCommentDate?: Millis
  viewCount: number
  commentCount: number
  /** The comments again, as search results give them. */
  replyCount?: number
  /** 0 none, 1 one, 2 several pictures. */
  imageType: 0 | 1 | 2
  images?: CardImage[]
  /** Of the single picture or the video's poster. */
  width?: number
  height?: number
  extension?: string
  /** Cover in the two-column layout. */
  coverImage?: CardImage
  video?: CardVideo
  /** 1: picture or poster across the whole card. */
  mobilePostListShowLargeImageStyle?: Flag
  mobileImageWidth?: Numeric
  /** Template number under either name: 10 vote, 12 activity. */
  templateType?: Numeric
  templateId?: Numeric
  /** fullEntry 0: no limit. endTime: milliseconds, or a text shown as it is. */
  activity?: { endTime: Numeric; numEntry: number; fullEntry: number }
  voteCount?: number
  /** 2: ended. */
  expireStatus?: number
  isSinking?: number
  /** Hidden from guests. */
  isHide?: Flag
  sectionName?: string
  publishSection?: string
  /** Names of the #topics# in the title. */
  subject?: string[]
  flags?: FlagMark[]
  /** Cursor of special subjects. */
  heat?: number
}

/** code names an icon; "STORAGE" (in a storage box) and "INVISIBLETOVISITORS" have a meaning. */
export interface FlagMark {
  code: string
}

/** Lists with pinned posts. */
export interface PinnedPostList {
  /** On the first page only. */
  topList: PostCardItem[]
  list: PostCardItem[]
}

export interface Section {
  id: Id
  sectionName: string
  categories: Category[]
  /** Only where posts are filtered by region. */
  city?: { hot: City[] }
  defaultSort?: 'LAST_REPLY' | 'LAST_POST'
  /** 1: two columns. */
  mobileSectionPostListStyle?: Flag
}

export interface City {
  code: string
  name: string
}

/** Circle. */
export interface Group {
  groupId: Id
  name: string
  logoUrl: string
  /** "PRIVATE": private. Empty: nobody can join. */
  groupType: string
  isJoined: Flag
  isSharable: Flag
  postCount: number
  memberCount: number
  introduction: string
  /** Must be there, if only empty: without it the answer counts as failed. */
  categories: Category[]
  allowWritePost: Flag
}

/** Special subject. */
export interface Subject {
  title: string
  logoUrl: string
  introduction: string
  totalPostCount: number
  totalViewCount: number
  totalCommentCount: number
  isSharable: Flag
  /** Must be there, as in Group. */
  generalSubjectCategoryList: Category[]
}

export interface SubjectRecommendItem {
  id: Id
  link: string
  images: CardImage[]
}

/** Hashtag topic. */
export interface Topic {
  id: Id
  /** Without the # signs. */
  name: string
  introduction: string
  totalReadCount: number
  totalPostCount: number
  allowFollow: Flag
  followed: Flag
  isSharable: Flag
  /** Both present: posts can be written from the topic. */
  resourceId?: Id
  resourceType?: string
}

export interface StoreBox {
  boxTitle: string
  sectionName: string
  sectionId: Id
}

/** Entry of the home page's head list. */
export interface HeadListEntry {
  /** Of the recommendation, not of the post. Cursor. */
  id: Id
  postId: Id
  topicType?: string
  /** "1" entries stand first. */
  isTop: '0' | '1'
  /** Sent back unchanged with a new order. */
  lastUpdateDate: Time
  isHide: Numeric
  /** Shown as the section. */
  moduleName: string
  /** "video" or other. */
  type: string
  /** 0 and 5 picture only, 1 none, 2 at the right, 3 wide, 4 three. */
  imageType: 0 | 1 | 2 | 3 | 4 | 5
  imgUrl: string[]
  /** As shown. */
  videoLength?: string
  /** "activity" and "poll" show no pictures. */
  postType?: string
  /** 3: ended. */
  activity?: { status: number }
  title: string
  url: string
  pexUrl?: string
  viewCount: number
  commentCount: number
}

export type HotTab = 'click' | 'comment' | 'reply' | 'technical'

export interface HotItem {
  postId: Id
  title: string
  /** "special": opened by specialUrl. */
  topicType?: string
  specialUrl?: string
  pexUrl?: string
  h5url?: string
  url?: string
  templateType?: Numeric
  templateId?: Numeric
}

export interface HotRecommendation extends HotItem {
  /** Present: pinned above the list. */
  id?: Id
}

export interface HotCommentItem {
  postId: Id
  commentId: Id
  /** Title of the post. */
  title: string
  content: string
  commentUrl?: string
  /** Picture, or poster of a video. */
  imageCover?: string
  width?: number
  height?: number
  extension?: string
  /** Only has to be present. */
  video?: unknown
  videoTime?: string
  /** duration: seconds. */
  attachment?: {
    extension: string
    name: string
    duration: number
    coverUrlDay?: string
    coverUrlNight?: string
  }
}

export interface HotRankingsResult {
  /** HotCommentItem for "comment", HotItem for the other tabs. */
  list: (HotItem | HotCommentItem)[]
  page: { curPage: number; pageSize: number; totalPages: number }
  emojiData: EmojiItem[]
}

export interface VideoItem {
  postId: Id
  id?: Id
  title: string
  url: string
  pexUrl?: string
  viewCount: number
  commentCount: number
  coverUrl: string
  totalTime: string
  /** 0, 2: cannot be shown. */
  publishStatus: number
  /** Cursor, with postId. */
  creationDate: Millis
  author: ListAuthor
}

export type RankedVideoType = 'RECOMMEND_VIDEO' | 'SUBJECT_VIDEO' | 'SHORT_VIDEO'
/** "ALL" goes by date, the others by rank. */
export type VideoListType = 'ALL' | RankedVideoType

export interface RecommendVideoItem extends Omit<VideoItem, 'creationDate' | 'author'> {
  /** Cursor. */
  sortNum: number
  createTime: Millis
  avatarUrl: string
  maskName: string
  maskType: MaskKind
  maskId: Id
}

/** Newspaper article. */
export interface PaperArticle {
  postId: Id
  topicType?: string
  title: string
  url: string
  pexUrl?: string
  viewCount: number
  commentCount: number
  imageType: 0 | 1 | 2
  imageUrls: string[]
  /** Cursor, with postId and listIndex. */
  creationTime: Millis
  listIndex: number
}

export interface PeriodicalEntry {
  periodicalId: Id
  issueNo: string
  /** Begins with the day: "2026-03-31". */
  publishDate: string
  /** Entries without it are dropped. */
  year: Numeric
  coverUrl?: string
}

export interface PeriodicalDetail {
  /** lastUpdateDate: "2026-03-31 18:00:00". */
  periodical: { issueNo: string; lastUpdateDate: string; thumbnailUrl: string }
  layoutList: { periodicalId: Id; name: string; articleDisplayList: PeriodicalArticle[] }[]
}

export interface PeriodicalArticle {
  postUuid: Id
  listTitle: string
  url: string
  listImgUrl?: string
  pageView?: number
  commentNumber?: number
}
