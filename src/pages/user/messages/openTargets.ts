import { navigateTo } from '../../../core/navigation'
import type { Id } from '../../../core/records'
import { messageApi } from '../api'

/** One for each card: it opens an entry of a message board, and only one at a time. */
export function useBoardJump() {
  let isBusy = false

  return async (resourceId: Id): Promise<void> => {
    if (isBusy) return
    isBusy = true
    const { status, data } = await messageApi.messageboardJumpData(resourceId)
    window.setTimeout(() => {
      isBusy = false
    }, 300)
    if (status !== '0' || !data) return
    const { maskId, jumpId: commentId } = data
    const query = { maskId, tab: 'messageBoard', commentId, resourceId }
    void navigateTo({ url: '/mask', packageName: 'space', query })
  }
}

/** The post then opens at its start, not where it was left. */
export const openSource = (address: string) => navigateTo({ url: `${address}&needScroll=0` })
