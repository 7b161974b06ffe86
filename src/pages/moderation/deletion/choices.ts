/*
 * Keeps the form values of a deletion and converts them into the request body. A form starts from
 * `emptyChoices`, `chooseReason` overwrites what depends on the reason, and `buildDeleteRequest`
 * reads the result.
 */
import type { DeleteReason, DeleteRequest, Id } from '../../../core/records'

export const OTHER = 'other'

export const emptyChoices = () => ({
  reasonId: null as Id | null,
  memo: '',
  negativeScore: 0,
  friendlyScore: 0,
  isSendMessage: false,
  deleteMessage: '',
  isDeleteDoEstop: false,
})
export type DeletionChoices = ReturnType<typeof emptyChoices>

/**
 * Resets scores and message that the new reason lacks, but keeps `memo` and `isDeleteDoEstop`.
 */
export function chooseReason(choices: DeletionChoices, reason: Partial<DeleteReason>): void {
  choices.reasonId = reason.id ?? null
  choices.negativeScore = reason.negativeScore || 0
  choices.friendlyScore = reason.friendlyScore || 0
  choices.deleteMessage = reason.message || ''
  choices.isSendMessage = Boolean(reason.message)
}

/**
 * "other" gives an empty id list. A `friendlyScore` of 5 also sets `subFriendlyScore` to 1.
 */
export function buildDeleteRequest(choices = emptyChoices()): DeleteRequest {
  const { reasonId, memo, deleteMessage, negativeScore, friendlyScore } = choices
  return {
    reasonIdList: reasonId === OTHER ? [] : [reasonId],
    memo,
    deleteMessage,
    subFriendlyScore: friendlyScore > 0 ? 1 : 0,
    isSendMessage: choices.isSendMessage ? 1 : 0,
    negativeScore,
    friendlyScore,
    isDeleteDoEstop: choices.isDeleteDoEstop ? 1 : 0,
    estopTime: 0,
  }
}
