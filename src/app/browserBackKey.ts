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
 * A browser's back key is a step through the history, and would take the page along with what was
 * typed there. What is open over the page takes the key first, as in the hosts: the step is undone
 * before anyone hears of it. To be called before the router listens.
 */
export function watchBackKey(): (router: Router) => void {
  let history: RouterHistory | undefined
  let isUndoing = false
  let undone = 0

  const listen = (type: 'popstate' | 'hashchange', hear: (event: Event) => void) =>
    window.addEventListener(type, hear, true)

  function undo(steps: number): void {
    isUndoing = true
    window.clearTimeout(undone)
    // More than once when the key is pressed again meanwhile.
    if (steps) window.history.go(steps)
    // The change of the address is still to be told. What takes the key may leave the page itself.
    else
      undone = window.setTimeout(() => {
        isUndoing = false
        handleBack()
      }, 50)
  }

  listen('popstate', (event) => {
    // The router marks its pages; a link inside the document brings an unmarked one.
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
   * Nobody hears of a step that leaves the document. Its first page gets a spare entry of the same
   * address as soon as something opens there; who steps back from it with nothing open goes on.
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
