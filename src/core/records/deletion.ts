import type { Flag, Id } from './basics'
import type { ViewStatus } from './moderation'

export interface ReportReason {
  optionId: Id
  name: string
}

export interface DeleteReason {
  id: Id
  content: string
  /** Suggested notice to the author, which moderators can change. Empty: no suggestion. */
  message: string
  /** Penalty points for the author. They can lead to an automatic ban from writing. */
  negativeScore: number
  /** Points for good behaviour ("civilization points") that the author loses. */
  friendlyScore: number
  /** Ban from writing. 0: none; other values: its length, which the client does not use. */
  estopTime: number
}

export interface DeleteReasons {
  deleteReasonList: DeleteReason[]
  /** 1: automatic bans are enabled. Otherwise moderators are not asked for `negativeScore`. */
  isOpenAutoEstop: Flag
}

/** Body of requests that delete something outside the moderators' review queues. */
export interface DeleteRequest {
  /**
   * One id; empty if `memo` contains a reason in the moderator's own words; [null] if the page
   * does not ask for a reason.
   */
  reasonIdList: (Id | null)[]
  memo: string
  deleteMessage: string
  /** 1: friendlyScore is above 0. */
  subFriendlyScore: Flag
  isSendMessage: Flag
  negativeScore: number
  friendlyScore: number
  isDeleteDoEstop: Flag
  estopTime: 0
}

/**
 * Body of deletions in a review queue. Deleting pictures, files and videos needs no reason, so the
 * fields with "?" are missing then.
 */
export interface AdminDeleteRequest {
  userViewStatus: ViewStatus
  idList: Id[]
  reasonIdList?: Id[]
  memo?: string
  negativeScore?: number
  friendlyScore?: number
  deleteMessage: string
  isSendMessage: Flag
  isDeleteDoEstop: Flag
  subFriendlyScore: Flag
}

export interface ReportHandleRequest {
  /** `denounceId` of each report. */
  idList: Id[]
  /** Notice to the users who reported the content. */
  messageContent: string
  isDelContent: Flag
  isSendMessage: Flag
  /** Notice to the author. */
  deleteMessage: string
  friendlyScore: number
  negativeScore: number
  reasonIdList: Id[]
  subFriendlyScore: Flag
  memo: string
  isDeleteDoEstop: 0
}
