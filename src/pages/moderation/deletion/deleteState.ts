import { reactive } from 'vue'
import { getQueryText, type Query } from '../../../core/page/url'
import type { DeleteReason, Flag, Id } from '../../../core/records'
import { showResponseError } from '../../../core/requests/failureToasts'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { reasonTagApi } from '../api'
import { emptyChoices } from './choices'

const noTarget = () => ({
  uuid: '' as Id,
  commentId: '' as Id,
  replyId: '' as Id,
  /** The comment that the reply belongs to. */
  answeredId: '' as Id,
  attachId: '' as Id,
  imageId: '' as Id,
  videoId: '' as Id,
  messageBoardId: '' as Id,
  /** "commonDeleteType": deletes a post, comment or reply. Empty: another item, such as a file. */
  deleteContentType: '',
  /** "reject": the page rejects a file, image or video in review. Empty: it deletes the item. */
  type: '',
})
type Target = ReturnType<typeof noTarget>

export const deleteState = reactive({
  ...noTarget(),
  ...emptyChoices(),
  reasonList: [] as DeleteReason[],
  isOpenAutoEstop: 1 as Flag,
})
export type DeleteState = typeof deleteState

export async function initDeletePage(query: Query): Promise<void> {
  Object.assign(deleteState, noTarget(), emptyChoices())
  for (const name of Object.keys(noTarget()) as (keyof Target)[])
    deleteState[name] = getQueryText(name, query)
  deleteState.isDeleteDoEstop = Number(getQueryText('isDeleteDoEstop', query)) > 0
  if (!deleteState.reasonList.length) await loadReasons()
}

async function loadReasons(): Promise<void> {
  const response = await reasonTagApi.getDeleteReasons()
  if (response.message === 'success' && response.data) {
    deleteState.reasonList = response.data.deleteReasonList ?? []
    deleteState.isOpenAutoEstop = response.data.isOpenAutoEstop
  } else {
    showResponseError(response)
    retryRegistry.set('getDeleteReasons', loadReasons)
  }
}
