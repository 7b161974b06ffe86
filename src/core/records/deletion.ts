import type { Flag, Id } from './basics'
import type { ViewStatus } from './moderation'

export interface ReportReason {
  optionId: Id
  name: string
}

export interface DeleteReason {
  id: Id
  content: string
  /** Notice to the author; empty: no notice. */
  message: string
  negativeScore: number
  friendlyScore: number
  /** Length of the ban from writing; 0: no ban. */
  estopTime: number
}

export interface DeleteReasons {
  deleteReasonList: DeleteReason[]
  /** 1: moderators can also subtract points from the author. */
  isOpenAutoEstop: Flag
}

/** Body of a deletion on the post page. */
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

/** Deletion in a review queue. Pictures, files and videos send no reason, memo or scores. */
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
  /** 0: the content is kept. */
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
