import type { Flag, Id } from './basics'
import type { ViewStatus } from './moderation'

export interface ReportReason {
  optionId: Id
  name: string
}

export interface DeleteReason {
  id: Id
  content: string
  /** Notice to the author; empty: none. */
  message: string
  negativeScore: number
  friendlyScore: number
  /** Length of the ban from writing; 0: none. */
  estopTime: number
}

export interface DeleteReasons {
  deleteReasonList: DeleteReason[]
  /** 1: a negative score can be given. */
  isOpenAutoEstop: Flag
}

/** Deletion from within a post. */
export interface DeleteRequest {
  /** One id; empty when memo holds a reason in own words; [null] when nobody was asked for a reason. */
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

/** Deletion from a review queue. Pictures, files and videos send no reason, memo or scores. */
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
  /** denounceId of the reports. */
  idList: Id[]
  /** Notice to who reported. */
  messageContent: string
  /** 0: the content stays. */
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
