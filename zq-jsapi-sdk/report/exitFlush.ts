import { safeCall } from '../log'

const isMobile = () =>
  /Android|webOS|iPhone|iPad|iPod|BlackBerry|IEMobile|Opera Mini/i.test(navigator.userAgent)

// Safari may end a page without its page-hide event.
const isSafari = () => /safari/i.test(navigator.userAgent) && !/chrome/i.test(navigator.userAgent)

/** Runs `flush` once when the page is left; phones may end a hidden page without another word. */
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
