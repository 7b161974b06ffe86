import { navigateTo } from '../../../core/navigation'
import { samePageCheck } from '../../../core/page/samePageCheck'
import { appendQuery } from '../../../core/page/url'
import type { Id } from '../../../core/records'
import { showOperationError } from '../../../core/requests/failureToasts'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { messageApi } from '../api'

/** One for each card: it opens an entry of a message board, and only one at a time. */
export function useBoardJump() {
  let isBusy = false

  return async (resourceId: Id): Promise<void> => {
    if (isBusy) return
    isBusy = true
    const isStillHere = samePageCheck()
    const answer = await withLoadingSign(messageApi.messageboardJumpData(resourceId), isStillHere)
    window.setTimeout(() => {
      isBusy = false
    }, 300)
    if (!isStillHere()) return
    if (answer.status !== '0' || !answer.data) {
      showOperationError(answer)
      return
    }
    const { maskId, jumpId: commentId } = answer.data
    const query = { maskId, tab: 'messageBoard', commentId, resourceId }
    void navigateTo({ url: '/mask', packageName: 'space', query })
  }
}

/** The post then opens at its start, not where it was left. */
export const openSource = (address: string) =>
  navigateTo({ url: appendQuery(address, { needScroll: 0 }) })
