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
  /** True if the video can't be played. */
  publicError?: boolean
}

export interface PostCardItem {
  /** The same id as `uuid` in URLs and in the data of the post itself. */
  postId: Id
  /** "special": the card opens a subject (a special collection of posts) instead of a post. */
  topicType?: string
  url: string
  /** A tap opens the first of `pexUrl`, `h5url` and `url` that is set. */
  pexUrl?: string
  h5url?: string
  title: string
  summary?: string
  author: ListAuthor
  /** Part of the paging cursor of most lists. */
  creationDate: Millis
  /** Some services send one of these two fields instead of `creationDate`. */
  createTime?: Millis
  creationTime?: Millis
  lastCommentDate?: Millis
  viewCount: number
  commentCount: number
  /** Search results display this as the number of comments, instead of `commentCount`. */
  replyCount?: number
  /** 0: no picture; 1: one; 2: several. */
  imageType: 0 | 1 | 2
  images?: CardImage[]
  /** Size of the single picture or of the video's poster. */
  width?: number
  height?: number
  extension?: string
  /** Cover for lists with two columns. */
  coverImage?: CardImage
  video?: CardVideo
  /** 1: the picture or poster is as wide as the card. */
  mobilePostListShowLargeImageStyle?: Flag
  mobileImageWidth?: Numeric
  /** The type of the post is in one of these two fields: 10 is a vote, 12 an activity. */
  templateType?: Numeric
  templateId?: Numeric
  /**
   * `numEntry`: number of participants; `fullEntry`: their maximum, or 0 for no limit; `endTime`:
   * milliseconds, or a text that is displayed unchanged.
   */
  activity?: { endTime: Numeric; numEntry: number; fullEntry: number }
  voteCount?: number
  /** 2: the offer, job or activity in the post has ended. */
  expireStatus?: number
  isSinking?: number
  /** 1: hidden from guests. */
  isHide?: Flag
  sectionName?: string
  publishSection?: string
  /** Names of the #topics# in the title. */
  subject?: string[]
  flags?: FlagMark[]
  /** Popularity. Part of the paging cursor for the posts of a subject. */
  heat?: number
}

/**
 * `code` is the name of an icon. "STORAGE" marks posts in a storage box (a named list of posts),
 * "INVISIBLETOVISITORS" posts hidden from guests.
 */
export interface FlagMark {
  code: string
}

/** A page of a list that begins with pinned posts. */
export interface PinnedPostList {
  topList: PostCardItem[]
  list: PostCardItem[]
}

export interface Section {
  id: Id
  sectionName: string
  categories: Category[]
  /** Only in sections whose posts can be filtered by region. */
  city?: { hot: City[] }
  defaultSort?: 'LAST_REPLY' | 'LAST_POST'
  /** 1: the list has two columns. */
  mobileSectionPostListStyle?: Flag
}

export interface City {
  code: string
  name: string
}

/** A circle: a group of users with its own posts. */
export interface Group {
  groupId: Id
  name: string
  logoUrl: string
  /** "PRIVATE": users can only leave. Empty: neither join nor leave. Other values: both. */
  groupType: string
  isJoined: Flag
  isSharable: Flag
  postCount: number
  memberCount: number
  introduction: string
  /** May be empty, but not missing: the page ignores a response without it as incomplete. */
  categories: Category[]
  allowWritePost: Flag
}

/** A subject: a special collection of posts, for example about an event. */
export interface Subject {
  title: string
  logoUrl: string
  introduction: string
  totalPostCount: number
  totalViewCount: number
  totalCommentCount: number
  isSharable: Flag
  /** May be empty, but not missing: the page ignores a response without it as incomplete. */
  generalSubjectCategoryList: Category[]
}

export interface SubjectRecommendItem {
  id: Id
  link: string
  images: CardImage[]
}

/** A #hashtag#. */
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
  /** Section that is preselected for new posts. Without it, the page has no button to write one. */
  resourceId?: Id
  resourceType?: string
}

/** A storage box: a named list of posts. */
export interface StoreBox {
  boxTitle: string
  sectionName: string
  sectionId: Id
}

/** An entry of the headlines on the home page. */
export interface HeadListEntry {
  /** Id of the headline, not of its post. Also the paging cursor. */
  id: Id
  postId: Id
  topicType?: string
  /** "1": pinned to the top. */
  isTop: '0' | '1'
  lastUpdateDate: Time
  isHide: Numeric
  /** Displayed in place of the section's name. */
  moduleName: string
  /** "video": a video is displayed instead of pictures if `imageType` is 2 or 3. */
  type: string
  /** 0, 5: only a picture; 1: no picture; 2: one at the right; 3: a wide one; 4: three. */
  imageType: 0 | 1 | 2 | 3 | 4 | 5
  imgUrl: string[]
  /** Displayed unchanged, such as "3:05". */
  videoLength?: string
  /** Entries of the types "activity" and "poll" show no pictures. */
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
  /** "special": the entry is a subject (a special collection of posts), not a post. */
  topicType?: string
  /** Only the pages for older versions of the app open this address. */
  specialUrl?: string
  pexUrl?: string
  h5url?: string
  url?: string
  templateType?: Numeric
  templateId?: Numeric
}

export interface HotRecommendation extends HotItem {
  /** Missing if nothing is recommended. Otherwise the page pins the entry above the list. */
  id?: Id
}

export interface HotCommentItem {
  postId: Id
  commentId: Id
  /** Title of the post. */
  title: string
  content: string
  commentUrl?: string
  /** Address of a picture or of a video's poster. */
  imageCover?: string
  width?: number
  height?: number
  extension?: string
  /** Any value marks the entry as a video. */
  video?: unknown
  videoTime?: string
  /** `duration` is in seconds. */
  attachment?: {
    extension: string
    name: string
    duration: number
    coverUrlDay?: string
    coverUrlNight?: string
  }
}

export interface HotRankingsResult {
  /** The tab "comment" contains HotCommentItem, all others HotItem. */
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
  /** 0, 2: the video can't be played. */
  publishStatus: number
  /** Together with `postId` the paging cursor. */
  creationDate: Millis
  author: ListAuthor
}

export type RankedVideoType = 'RECOMMEND_VIDEO' | 'SUBJECT_VIDEO' | 'SHORT_VIDEO'
/** "ALL" is sorted by date, the others by rank. */
export type VideoListType = 'ALL' | RankedVideoType

export interface RecommendVideoItem extends Omit<VideoItem, 'creationDate' | 'author'> {
  /** Rank of the video, and the paging cursor. */
  sortNum: number
  createTime: Millis
  avatarUrl: string
  maskName: string
  maskType: MaskKind
  maskId: Id
}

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
  /** Together with `postId` and `listIndex` the paging cursor. */
  creationTime: Millis
  listIndex: number
}

export interface PeriodicalEntry {
  periodicalId: Id
  issueNo: string
  /** Begins with the date: "2026-03-31". */
  publishDate: string
  /** The page groups the issues by year and hides those without one. */
  year: Numeric
  coverUrl?: string
}

export interface PeriodicalDetail {
  /** `lastUpdateDate` has the form "2026-03-31 18:00:00". */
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
