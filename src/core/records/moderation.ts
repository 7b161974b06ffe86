import type { Flag, Id, Millis, Numeric, Time } from './basics'
import type { FlagMark } from './lists'
import type { LinkedPicture, MatchedWord } from './media'

/**
 * 0: waits for a moderator; 1: approved; 2: rejected; 4: published, review follows; 5: waits for
 * the automatic scan.
 */
export type AuditStatus = 0 | 1 | 2 | 4 | 5
/** AuditStatus as text, in requests to review items. Those with status 5 can't be reviewed yet. */
export type ViewStatus = '0' | '1' | '2' | '4'

export interface AuditSection {
  id: Id
  sectionName: string
  /** Number of items that wait for review. */
  totalRows: Numeric
}

/** Body for review queues whose services need both a page number and a cursor. */
export interface AuditListParams {
  /** From 1. */
  currentPage: number
  pageSize: number
  /** Absent or empty: all sections. */
  sectionId?: Id
  /** `lastTime` and `id` of the previous response. For posts, `id` is that of the last post. */
  lastTime?: Time
  id?: Id | null
  /** `lastTime` and `id` of the previous response again: the services expect them here too. */
  pageParam?: { lastTime: Time; id: Id }
}

export interface AuditListPage<T> {
  list: T[]
  lastTime: Time
  id: Id
  isEndPage: boolean
}

export interface ImageAuditPage extends AuditListPage<ImageAudit> {
  lastProcessedTime: Time
}

export interface ApproveRequest {
  userViewStatus: ViewStatus
  auditIds: Id[]
}

export interface AuditCheckRequest {
  ids: Id[]
  /** Missing in the queue of items that wait for the automatic scan. */
  status?: ViewStatus
}

/**
 * Response after a moderator has approved or deleted items. Several items are handled in the
 * background: this id is needed to request the progress. Null for a single item, which is already
 * handled.
 */
export type TaskId = Id | null

export interface AsyncTask {
  taskMattersTotalCount: number
  taskMattersFinishedCount: number
  /** 0: new; 1: running; 2: failed; 10: done. */
  status: 0 | 1 | 2 | 10
  /** "55604": only some of the items were handled. The page shows a warning, not an error. */
  errorCode?: string
  errorMessage?: string
}

export interface AuditItem {
  id: Id
  title: string
  sectionName: string
  flags: FlagMark[]
  matchedWords?: string[]
  matchedWordsDetail?: MatchedWord[]
}

export interface PostAudit extends AuditItem {
  href: string
  /** The title, if it contains sensitive words. The page highlights them. */
  titleKey?: string
  /** Excerpts around the sensitive words in the text. */
  contentKey?: { word: string }[]
  /** Result of the automatic scan, as a text for moderators. */
  decisionDetail?: string
  authorName: string
  publishTime: Time
}

export interface CommentAudit extends AuditItem {
  url: string
  maskName: string
  creationDate: Millis
  content: string
  contentKey?: { word: string }[]
  isBlackUser: boolean
}

export interface BulletAudit extends AuditItem {
  href: string
  authorName: string
  publishTime: Millis
  content: string
  contentKey?: { word: string }[]
  decisionDetail?: string
}

export interface AttachAudit extends AuditItem {
  attachmentId: Id
  fileName: string
  /** Seconds. Only for sound files. */
  mp3Duration?: number
  href: string
  authorName: string
  publishTime: Time
}

export interface VideoAudit extends AuditItem {
  href: string
  author: string
  creationDate: Millis
  /** 0: still converting; 2: failed; other values: ready. */
  transCodingStatus: number
  videoImgUrl: string
  totalTime: string
}

export interface VideoAuditDetail {
  title: string
  creationDate: Millis
  href: string
  decisionDetail: string
  videoImgUrl: string
  lowUrl?: string
  mediumUrl?: string
  highUrl?: string
  extremeUrl?: string
}

export interface ImageAudit {
  auditId: Id
  sectionId: Id
  checkStatus: AuditStatus
  thumbUrl: string
  urlThumbWidth: number
  urlThumbHeight: number
  /** Creation time, in seconds since 1970. */
  time: number
  processedTime?: Millis

  // The fields below exist only in the response for a single image.
  flags: FlagMark[]
  title?: string
  creationDate?: Millis
  /** Result of the automatic scan. */
  checkDataContent?: string
  detail?: { category: string; confidence: number }[]
  textMatchedDetails?: { label: string; words: string[] }[]
  /** Id of the post that contains the image, or of the group if `imageType` is "GROUP". */
  parentResourceId: Id
  imageType: string
  url: string
}

export interface ReportEntry {
  /** Name of the user who reported the content. */
  denounceFrom: string
  denounceOptions: string
  denounceReason: string
  denounceTime: Millis
  /** 1: the content was deleted. */
  disposalResult?: number
  /** 3: the page shows no result for this report, unless the content was deleted. */
  processType?: number
}

/** Reported content with its first report. */
export interface ReportAudit extends ReportEntry {
  denounceId: Id
  authorName: string
  creationDate: Millis
  floorName?: string
  sectionName: string
  title: string
  href: string
  flags: FlagMark[]
  denounceContent: string
  denounceFromOthers?: ReportEntry[]
  matchedWords?: string[]
}

export interface TodoEntry {
  name: string
  subName?: string
  count: number
  /**
   * The part after "#" is the route of the queue: /thememng, /replymng, /bulletmng, /imagemng,
   * /attachmng, /videomng, /reportmng.
   */
  url?: string
  showPoint?: boolean
}

export interface HeadListSortEntry {
  id: Id
  sortNum: null
  lastUpdateDate: Time
}

export interface RecommendRequest {
  title: string
  link: string
  resourceType: 'POST'
  /** At most one. */
  imageIds: Id[]
  category: string
  isHide: Flag
  channel: 'MOBILE_HOME'
  cardId: '1'
  isTop: 0
  resourceId: Id
  subtitle: ''
  summary: ''
  isLandscape: 1
  /** 0: no picture; 2: a picture at the right. */
  imageMode: 0 | 2
}

/** Pictures of a post. A moderator who recommends the post on the home page can add one of them. */
export interface LinkCheckResult {
  contentImages: LinkedPicture[]
  coverImages: LinkedPicture[]
}
