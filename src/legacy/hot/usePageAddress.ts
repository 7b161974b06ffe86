import { onMounted, watch } from 'vue'
import { appendQuery, getHashQuery, getQueryText } from '../../core/page/url'
import { useEventListener } from '../../core/page/useEventListener'
import { rankings } from '../../pages/hot/rankings'
import { hotState } from '../../pages/hot/state'

/** The app may still be busy with the page that it has just brought back. */
const REFRESH_DELAY = 500

// Past the router, to which a new address would be a new view of the page.
const addressOf = (query: object) => appendQuery('#/hot', query)
const replaceAddress = (query: object) =>
  window.history.replaceState(window.history.state, '', addressOf(query))

/** The app asks through the address, and is not to ask twice. */
function takeRefreshRequest(): boolean {
  const { reflesh, ...query } = getHashQuery()
  if (getQueryText('reflesh', { reflesh }) !== 'hot_click') return false
  replaceAddress(query)
  return true
}

/** The page's address tells the app which ranking is open; the app asks in it for newer entries. */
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
