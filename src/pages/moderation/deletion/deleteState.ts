import { reactive } from 'vue'
import { getQueryText, type Query } from '../../../core/page/url'
import type { DeleteReason, Flag, Id } from '../../../core/records'
import { showResponseError } from '../../../core/requests/failureToasts'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { reasonTagApi } from '../api'
import { noChoices } from './choices'

const noTarget = () => ({
  uuid: '' as Id,
  commentId: '' as Id,
  replyId: '' as Id,
  /** The comment under which the reply stands. */
  answeredId: '' as Id,
  attachId: '' as Id,
  imageId: '' as Id,
  videoId: '' as Id,
  messageBoardId: '' as Id,
  /** "commonDeleteType" for posts, comments and replies. */
  deleteContentType: '',
  /** "reject" refuses a picture, file or video that waits for review. */
  type: '',
})
type Target = ReturnType<typeof noTarget>

/** The services' reasons are asked for once. */
export const deleteState = reactive({
  ...noTarget(),
  ...noChoices(),
  reasonList: [] as DeleteReason[],
  isOpenAutoEstop: 1 as Flag,
})
export type DeleteState = typeof deleteState

export async function initDeletePage(query: Query): Promise<void> {
  Object.assign(deleteState, noTarget(), noChoices())
  for (const name of Object.keys(noTarget()) as (keyof Target)[])
    deleteState[name] = getQueryText(name, query)
  deleteState.isDeleteDoEstop = Number(getQueryText('isDeleteDoEstop', query)) > 0
  if (!deleteState.reasonList.length) await loadReasons()
}

async function loadReasons(): Promise<void> {
  const answer = await reasonTagApi.getDeleteReasons()
  if (answer.message === 'success' && answer.data) {
    deleteState.reasonList = answer.data.deleteReasonList ?? []
    deleteState.isOpenAutoEstop = answer.data.isOpenAutoEstop
  } else {
    showResponseError(answer)
    retryRegistry.set('getDeleteReasons', loadReasons)
  }
}
