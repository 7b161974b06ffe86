import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { isBackNavigation, isSamePage } from '../core/state/backNavigation'
import { restoredStore } from './restoredStore'

/** Milliseconds between two looks at what a page keeps. */
const PAUSE = 1000

/**
 * In a browser a tapped entry replaces the page, often the whole document. When the reader comes back,
 * this gives what `save` said as the page went. `name` tells the pages apart. `afterReload` is
 * for places: a reload keeps them, but renews all data.
 */
export function useRestoredState<T>(
  name: string,
  save: () => T,
  { afterReload = false } = {},
): T | undefined {
  let store: ReturnType<typeof restoredStore>
  try {
    store = restoredStore(`return-${name}`)
  } catch {
    // Nothing may be stored here.
    return undefined
  }

  function keep(): void {
    try {
      store.write(save())
    } catch {
      // A list too long to keep begins at its start again.
      store.clear()
    }
  }

  // Most of it is stored while the reader reads, which leaves little to do as the page goes.
  const scope = getCurrentScope()
  let timer = window.setTimeout(keepOn, PAUSE)
  function keepOn(): void {
    keep()
    const wait = () => {
      timer = window.setTimeout(keepOn, PAUSE)
    }
    scope?.run(() => watch(save, wait, { once: true, flush: 'post' }))
  }

  // A phone may drop a hidden page without a `pagehide`.
  const keepHidden = () => document.hidden && keep()
  document.addEventListener('visibilitychange', keepHidden)
  window.addEventListener('pagehide', keep)
  onScopeDispose(() => {
    window.clearTimeout(timer)
    document.removeEventListener('visibilitychange', keepHidden)
    window.removeEventListener('pagehide', keep)
    keep()
  })

  try {
    return isBackNavigation || (afterReload && isSamePage)
      ? (store.read() as T | undefined)
      : undefined
  } catch {
    return undefined
  }
}
