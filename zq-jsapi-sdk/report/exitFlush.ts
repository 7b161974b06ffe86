import { safeCall } from '../log'

const isMobile = () =>
  /Android|webOS|iPhone|iPad|iPod|BlackBerry|IEMobile|Opera Mini/i.test(navigator.userAgent)

// Safari may close a page without a pagehide event.
const isSafari = () => /safari/i.test(navigator.userAgent) && !/chrome/i.test(navigator.userAgent)

/**
 * Calls `flush` once when the user leaves the page. With `alsoWhenHidden`, phones also call it each
 * time the page is hidden, because they may close hidden pages without an event.
 */
export function armExitFlush(flush: () => void, alsoWhenHidden: boolean): void {
  let hasLeft = false
  const run = () => safeCall(flush, [], 'beacon')
  const leave = () => {
    if (hasLeft) return
    hasLeft = true
    run()
  }
  const hasPageHide = 'onpagehide' in window && !isSafari()
  window.addEventListener(hasPageHide ? 'pagehide' : 'beforeunload', leave, true)
  if (!alsoWhenHidden || !isMobile()) return
  const hide = () => {
    if (!hasLeft && document.visibilityState === 'hidden') run()
  }
  document.addEventListener('visibilitychange', hide, true)
}
