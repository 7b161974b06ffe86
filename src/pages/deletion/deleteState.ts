import { computed, reactive } from 'vue'
import { showResponseError } from '../../core/failureToasts'
import { hideNavbarLoading } from '../../core/pageLoading'
import type { DeleteReason, DeleteReasons, DeleteRequest, Id } from '../../core/records'
import { getRequest } from '../../core/requests'
import type { Query } from '../../core/url'
import { text } from '../../locales'

/** What is to be deleted; one of them is set. */
const noTarget = () => ({
  uuid: '' as Id,
  commentId: '' as Id,
  replyId: '' as Id,
  attachId: '' as Id,
  imageId: '' as Id,
  videoId: '' as Id,
  messageBoardId: '' as Id,
})

/** What the moderator decides beside the deletion itself. */
const noChoices = () => ({
  reasonId: null as Id | null,
  memo: '',
  negativeScore: 0,
  friendlyScore: 0,
  subFriendlyScore: 0 as 0 | 1,
  isSendMessage: 0 as 0 | 1 | boolean,
  deleteMessage: '',
  isDeleteDoEstop: 0 as 0 | 1,
})
type Choices = ReturnType<typeof noChoices>

/** For a reason in the moderator's own words. */
const OTHER = 'other'
const otherReason = (): DeleteReason => ({
  id: OTHER,
  content: text('detail.other'),
  message: '',
  negativeScore: 0,
  friendlyScore: 0,
  estopTime: 0,
})

export const deleteState = reactive({
  ...noTarget(),
  ...noChoices(),
  deleteContentType: '',
  /** "reject" refuses a picture, file or video that waits for review. */
  type: '',
  /** The services' reasons, and last the moderator's own. */
  reasonList: [otherReason()],
  isOpenAutoEstop: 1 as 0 | 1,
})

/** Pictures, files and videos are deleted without scores and notices. */
export const isTextDeleteTarget = computed(
  () => !(deleteState.imageId || deleteState.attachId || deleteState.videoId),
)

export function resetDeleteState(): void {
  Object.assign(deleteState, noTarget(), noChoices())
}

export async function initDeletePage(query: Query): Promise<void> {
  resetDeleteState()
  const { reasonList: _, ...target } = query
  Object.assign(deleteState, target)
  if (deleteState.reasonList.length === 1) await loadDeleteReasons()
  hideNavbarLoading()
}

async function loadDeleteReasons(): Promise<void> {
  const answer = await getRequest<DeleteReasons>({
    url: '/mngapi/app/mng/v1/common/delete/reason',
    loginFlag: true,
  })
  const { message, data } = answer
  if (message !== 'success' || !data) {
    showResponseError(answer)
    return
  }
  deleteState.reasonList = [...(data.deleteReasonList ?? []), otherReason()]
  deleteState.isOpenAutoEstop = data.isOpenAutoEstop
}

/** Takes over what usually goes with a reason; the moderator may still change it. */
export function selectDeleteReason({
  id,
  message,
  negativeScore,
  friendlyScore,
}: Partial<DeleteReason>): void {
  Object.assign(deleteState, {
    reasonId: id,
    negativeScore: negativeScore || 0,
    friendlyScore: friendlyScore || 0,
    subFriendlyScore: Number(friendlyScore) > 0 ? 1 : 0,
    deleteMessage: message || '',
    isSendMessage: Boolean(message),
  })
}

export function buildDeleteRequest(choices: Choices = noChoices()): DeleteRequest {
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
