import type { Flag, Id, Millis, Numeric, Time } from './basics'
import type { FlagMark } from './lists'
import type { LinkedPicture, MatchedWord } from './media'

/** 0 for manual review, 4 published and reviewed after, 1 approved, 2 rejected, 5 waiting for the scan. */
export type AuditStatus = 0 | 1 | 2 | 4 | 5
/** The same as text, where ids are approved, deleted or checked. */
export type ViewStatus = '0' | '1' | '2' | '4'

export interface AuditSection {
  id: Id
  sectionName: string
  /** Items waiting. */
  totalRows: Numeric
}

/** Body of the lists that page by number and cursor together. */
export interface AuditListParams {
  /** From 1. */
  currentPage: number
  pageSize: number
  /** Absent or empty: all sections. */
  sectionId?: Id
  /** Cursor: those of the last answer. The post list sends the last post's id. */
  lastTime?: Time
  id?: Id | null
  /** The cursor again. */
  pageParam?: { lastTime: Time; id: Id }
}

export interface AuditListPage<T> {
  list: T[]
  lastTime: Time
  id: Id
  /** No further page. */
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
  /** Absent from the queue that waits for the scan. */
  status?: ViewStatus
}

/** Of an action on several items: the task to follow. On one item: null, the action is done. */
export type TaskId = Id | null

export interface AsyncTask {
  taskMattersTotalCount: number
  taskMattersFinishedCount: number
  /** 0 new, 1 at work, 2 failed, 10 done. */
  status: 0 | 1 | 2 | 10
  /** "55604": shown as a warning. */
  errorCode?: string
  errorMessage?: string
}

/** What the items of several queues share. */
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
  /** The title again, where words matched. */
  titleKey?: string
  /** Passages around matched words. */
  contentKey?: { word: string }[]
  /** Why the machine decided so. */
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
  /** Seconds. */
  mp3Duration?: number
  href: string
  authorName: string
  publishTime: Time
}

export interface VideoAudit extends AuditItem {
  href: string
  author: string
  creationDate: Millis
  /** 0 at work, 2 failed, else ready. */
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
  /** Seconds. */
  time: number
  processedTime?: Millis

  // Read when one image is asked for.
  flags: FlagMark[]
  title?: string
  creationDate?: Millis
  /** Finding of the machine. */
  checkDataContent?: string
  detail?: { category: string; confidence: number }[]
  textMatchedDetails?: { label: string; words: string[] }[]
  /** The post, or the circle when imageType is "GROUP". */
  parentResourceId: Id
  imageType: string
  url: string
}

export interface ReportEntry {
  /** Who reported. */
  denounceFrom: string
  denounceOptions: string
  denounceReason: string
  denounceTime: Millis
  /** 1: the content was deleted. */
  disposalResult?: number
  /** 3: no result is shown. */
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
  /** After "#" stands the page of the queue: /thememng, /replymng, /bulletmng, /imagemng, /attachmng, /videomng, /reportmng. */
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
  /** The post. */
  resourceId: Id
  subtitle: ''
  summary: ''
  isLandscape: 1
  /** 2 picture at the right, 0 none. */
  imageMode: 0 | 2
}

/** Pictures found behind a link. */
export interface LinkCheckResult {
  contentImages: LinkedPicture[]
  coverImages: LinkedPicture[]
}
