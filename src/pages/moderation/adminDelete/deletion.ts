import type { AdminDeleteRequest, DeleteReason, Id, ViewStatus } from '../../../core/records'
import { chooseReason, type DeletionChoices, emptyChoices, OTHER } from '../deletion/choices'
import type { auditDeleteApi } from './api'

/** Data that a moderators' review queue passes to the deletion page. */
export interface AdminDeletePreset {
  selected: Id[]
  apiName: keyof typeof auditDeleteApi
  /** Show the fields for penalty points and for a message to the author. */
  showBottomBox: boolean
  userViewStatus: ViewStatus
  /** Label of the number of finished items in the progress dialog, such as "删除主题数". */
  taskTipsText: string
}

export const emptyAdminChoices = () => ({
  ...emptyChoices(),
  isOwnReason: false,
})
export type AdminChoices = DeletionChoices & { isOwnReason: boolean }

export function chooseAdminReason(choices: AdminChoices, reason: Partial<DeleteReason>): void {
  chooseReason(choices, reason)
  choices.isDeleteDoEstop = Boolean(reason.estopTime)
  choices.isOwnReason = reason.id === OTHER || !reason.message
  if (!choices.isOwnReason) choices.memo = ''
}

export function buildAdminDeleteRequest(
  { selected, userViewStatus, showBottomBox }: AdminDeletePreset,
  choices: AdminChoices,
): AdminDeleteRequest {
  const { reasonId, isOwnReason, memo, isSendMessage, negativeScore, friendlyScore } = choices
  const request = {
    userViewStatus,
    reasonIdList: isOwnReason || !reasonId ? [] : [reasonId],
    idList: selected,
    memo,
  }
  if (!showBottomBox) {
    const none = { isSendMessage: 0, isDeleteDoEstop: 0, subFriendlyScore: 0 } as const
    return { ...request, ...none, deleteMessage: '' }
  }
  return {
    ...request,
    negativeScore,
    friendlyScore,
    deleteMessage: isSendMessage ? choices.deleteMessage : '',
    isSendMessage: isSendMessage ? 1 : 0,
    isDeleteDoEstop: choices.isDeleteDoEstop ? 1 : 0,
    subFriendlyScore: friendlyScore > 0 ? 1 : 0,
  }
}
