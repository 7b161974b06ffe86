import type { Router, RouterHistory } from 'vue-router'
import { hostManagesPages } from '#host'
import { isInIframe } from '../core/page/userAgent'
import {
  handleBack,
  isOverlayOpen,
  setPageOnScreen,
  setSwipeLock,
} from '../core/state/backHandlers'

/**
 * Makes a browser's back key close an open overlay instead of the page. The browser has already
 * gone back when it reports the key, so this undoes the step before the router notices it. Older
 * browsers call listeners in the order in which they were added: call this before creating the
 * router, and the returned function afterwards.
 */
export function watchBackKey(): (router: Router) => void {
  let history: RouterHistory | undefined
  let isUndoing = false
  let timer = 0

  const listen = (type: 'popstate' | 'hashchange', listener: (event: Event) => void) =>
    window.addEventListener(type, listener, true)

  function undo(steps: number): void {
    isUndoing = true
    window.clearTimeout(timer)
    // `go` causes another `popstate` event, which calls this function with the remaining steps: 0,
    // unless the user has pressed the key twice.
    if (steps) window.history.go(steps)
    // The `hashchange` event that follows must be ignored too: wait for it.
    else
      timer = window.setTimeout(() => {
        isUndoing = false
        handleBack()
      }, 50)
  }

  listen('popstate', (event) => {
    // This is NaN for history entries that are not from the router, such as plain links.
    const steps = Number(history?.state.position) - (event as PopStateEvent).state?.position
    if (isUndoing || (steps && !hostManagesPages && isOverlayOpen())) {
      event.stopImmediatePropagation()
      undo(steps)
    } else if (steps === 1 && history?.state.isSpare) {
      event.stopImmediatePropagation()
      window.history.back()
    }
  })
  listen('hashchange', (event) => isUndoing && event.stopImmediatePropagation())

  /**
   * A step that leaves the document causes no `popstate` event. So when an overlay opens on the
   * first page, this adds a second history entry for that page. Going back without an open overlay
   * skips the added entry.
   */
  function addSpareEntry(): void {
    if (history && window.history.state?.back === null)
      history.push(history.location, { isSpare: true })
  }

  return (router) => {
    const { history: pages } = router.options
    history = pages
    router.afterEach(() => {
      const { position, isSpare } = pages.state
      setPageOnScreen(Number(position) - (isSpare ? 1 : 0))
    })
    if (!hostManagesPages && !isInIframe()) setSwipeLock((isOpen) => isOpen && addSpareEntry())
  }
}
