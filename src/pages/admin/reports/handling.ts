/*
 * Holds a moderator's decision on reported content and turns it into the request for the service.
 * It starts as `noHandling`, changes with `toggleReason`, and must pass `canSubmit` before
 * `buildReportHandling` is of use.
 */
import type { DeleteReason, Id, ReportHandleRequest } from '../../../core/records'
import { chooseReason, type DeletionChoices, emptyChoices, OTHER } from '../../moderation'

export const noHandling = (messageContent = '') => ({
  ...emptyChoices(),
  /** Sent to the users who reported the content. */
  messageContent,
  isDeleted: true,
})
export type Handling = DeletionChoices & { messageContent: string; isDeleted: boolean }

/**
 * Choosing the selected reason again passes an empty one, which resets the reason, its message and
 * its scores.
 */
export const toggleReason = (handling: Handling, reason: Partial<DeleteReason>): void =>
  chooseReason(handling, reason.id === handling.reasonId ? {} : reason)

export const canSubmit = ({ isDeleted, reasonId }: Handling): boolean =>
  !isDeleted || Boolean(reasonId)

/**
 * `OTHER` is no id that the service gets: the list of reasons stays empty for it. Any friendly
 * score above 0, such as 5, sets `subFriendlyScore` to 1.
 */
export function buildReportHandling(idList: Id[], handling: Handling): ReportHandleRequest {
  const { reasonId, messageContent, deleteMessage, friendlyScore, negativeScore, memo } = handling
  return {
    idList,
    messageContent,
    isDelContent: handling.isDeleted ? 1 : 0,
    isSendMessage: handling.isSendMessage ? 1 : 0,
    deleteMessage,
    friendlyScore,
    negativeScore,
    reasonIdList: reasonId && reasonId !== OTHER ? [reasonId] : [],
    subFriendlyScore: friendlyScore > 0 ? 1 : 0,
    memo,
    isDeleteDoEstop: 0,
  }
}
