import { reactive } from 'vue'
import type { ResponseEnvelope } from '../../../core/requests/types'

const SETTLE_TIME = 150
const settled = () => new Promise((resolve) => window.setTimeout(resolve, SETTLE_TIME))

/** `getLoader` gives the page's function, so that a new one serves the next load. */
export function useEboLoadMore(
  getLoader: () => (() => Promise<ResponseEnvelope | undefined> | undefined) | undefined,
) {
  /** `show` keeps the row in use: the list asks for nothing more until it is false again. */
  const loadMoreData = reactive({ show: false, fail: false, loading: false })

  async function beforeLoadMore(): Promise<void> {
    if (loadMoreData.loading) return
    Object.assign(loadMoreData, { loading: true, show: true, fail: false })
    const answer = await getLoader()?.()
    if (answer?.status !== '0') loadMoreData.fail = true
    // The new entries need a moment on the page before the distance to the end is known.
    await settled()
    loadMoreData.loading = false
    if (!loadMoreData.fail) loadMoreData.show = false
  }

  return { loadMoreData, beforeLoadMore }
}
