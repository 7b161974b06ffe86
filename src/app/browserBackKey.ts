import type { Router, RouterHistory } from 'vue-router'
import { isInHost } from '#host'
import { handleBack, holdsPage, letPageGo } from '../core/state/backHandlers'

/**
 * A browser's back key is a step through the history, and would take the page along with what was
 * typed there. What is open over the page takes the key first, as in the hosts: the step is undone
 * before anyone hears of it. To be called before the router listens.
 */
export function watchBackKey(): (router: Router) => void {
  let history: RouterHistory | undefined
  let isUndoing = false

  const listen = (type: 'popstate' | 'hashchange', hear: (event: Event) => void) =>
    window.addEventListener(type, hear, true)

  listen('popstate', (event) => {
    if (isUndoing) {
      event.stopImmediatePropagation()
      // The change of the address is still to be told. What takes the key may leave the page itself.
      window.setTimeout(() => {
        isUndoing = false
        handleBack()
      }, 50)
      return
    }
    // The router marks its pages; a link inside the document brings an unmarked one.
    const place = (event as PopStateEvent).state?.position
    const steps = Number(history?.state.position) - place
    if (isInHost || !steps || !holdsPage()) return
    event.stopImmediatePropagation()
    isUndoing = true
    window.history.go(steps)
  })
  listen('hashchange', (event) => isUndoing && event.stopImmediatePropagation())

  return (router) => {
    history = router.options.history
    router.afterEach(letPageGo)
  }
}
