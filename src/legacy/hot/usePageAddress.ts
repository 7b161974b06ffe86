import { onMounted, watch } from 'vue'
import { appendQuery, getHashQuery, getQueryText } from '../../core/page/url'
import { useEventListener } from '../../core/page/useEventListener'
import { rankings } from '../../pages/hot/rankings'
import { hotState } from '../../pages/hot/state'

const REFRESH_DELAY = 500

// Bypasses the router, because each URL change there counts as a page view.
const addressOf = (query: object) => appendQuery('#/hot', query)
const replaceAddress = (query: object) =>
  window.history.replaceState(window.history.state, '', addressOf(query))

/** The app requests a refresh by a URL parameter, which is removed here so that it works once. */
function takeRefreshRequest(): boolean {
  const { reflesh, ...query } = getHashQuery()
  if (getQueryText('reflesh', { reflesh }) !== 'hot_click') return false
  replaceAddress(query)
  return true
}

/** Keeps the open ranking in the URL, so that a reload shows the same one. */
export function usePageAddress(): void {
  const tabQuery = () => ({ tab: hotState.currentTab, isImmersive: 1 })
  onMounted(() => {
    takeRefreshRequest()
    if (getQueryText('tab') !== hotState.currentTab) replaceAddress(tabQuery())
  })
  watch(
    () => hotState.currentTab,
    () => window.history.pushState(window.history.state, '', addressOf(tabQuery())),
  )
  useEventListener(window, 'hashchange', () => {
    window.setTimeout(() => {
      if (takeRefreshRequest()) rankings[hotState.currentTab].refresh()
    }, REFRESH_DELAY)
  })
}
