import { reactive } from 'vue'
import type { ResponseEnvelope } from '../../../core/requests/types'

const RENDER_TIME = 150
const waitForRendering = () => new Promise((resolve) => window.setTimeout(resolve, RENDER_TIME))

/** `getLoader` returns the parent's current `loadMore`, which may change between loads. */
export function useEboLoadMore(
  getLoader: () => (() => Promise<ResponseEnvelope | undefined> | undefined) | undefined,
) {
  /** While `show` is true, the list requests no further entries. */
  const loadMoreData = reactive({ show: false, fail: false, loading: false })

  async function beforeLoadMore(): Promise<void> {
    if (loadMoreData.loading) return
    Object.assign(loadMoreData, { loading: true, show: true, fail: false })
    const response = await getLoader()?.()
    if (response?.status !== '0') loadMoreData.fail = true
    // Before the new entries are rendered, the list is still too short and would load even more.
    await waitForRendering()
    loadMoreData.loading = false
    if (!loadMoreData.fail) loadMoreData.show = false
  }

  return { loadMoreData, beforeLoadMore }
}
