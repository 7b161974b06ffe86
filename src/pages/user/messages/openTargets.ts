/*
 * Opens what a message points to. `useBoardJump` first asks the server which mask and comment
 * belong to a board entry and then goes to that mask's message board, while `openSource` goes
 * straight to an address.
 */
import { navigateTo } from '../../../core/navigation'
import { samePageCheck } from '../../../core/page/samePageCheck'
import { appendQuery } from '../../../core/page/url'
import type { Id } from '../../../core/records'
import { showOperationError } from '../../../core/requests/failureToasts'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { messageApi } from '../api'

export function useBoardJump() {
  let isBusy = false

  return async (resourceId: Id): Promise<void> => {
    if (isBusy) return
    isBusy = true
    // Taken before the request, so a late response neither navigates nor shows an error once the
    // user has left the page.
    const isStillHere = samePageCheck()
    const response = await withLoadingSign(messageApi.messageboardJumpData(resourceId), isStillHere)
    // Further taps are ignored until 300 ms after the response, which covers the time in which the
    // next page opens.
    window.setTimeout(() => {
      isBusy = false
    }, 300)
    if (!isStillHere()) return
    if (response.status !== '0' || !response.data) {
      showOperationError(response)
      return
    }
    const { maskId, jumpId: commentId } = response.data
    const query = { maskId, tab: 'messageBoard', commentId, resourceId }
    void navigateTo({ url: '/mask', packageName: 'space', query })
  }
}

/** In older app versions `needScroll=0` opens a post at its start, not where the user left it. */
export const openSource = (address: string) =>
  navigateTo({ url: appendQuery(address, { needScroll: 0 }) })
