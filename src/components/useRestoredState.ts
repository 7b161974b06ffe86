import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { isBackNavigation, isRestoredPage } from '../core/state/backNavigation'
import { restoredStore } from './restoredStore'

const SAVE_DELAY = 1000

/**
 * Stores the result of `save` when the user leaves the page, and returns it when they come back: in
 * a browser, opening a link replaces the page, often the whole document. `name` identifies the
 * page. `afterReload` also restores the state after a reload: use it for scroll positions, not for
 * data, which a reload should update.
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
    // The browser denies access to the storage.
    return undefined
  }

  function storeState(): void {
    try {
      store.write(save())
    } catch {
      // The state exceeds the storage limit. Don't restore an older one in its place.
      store.clear()
    }
  }

  // Store the state early: `write` skips unchanged parts, so closing the page then takes less time.
  const scope = getCurrentScope()
  let timer = window.setTimeout(saveAndWatch, SAVE_DELAY)
  function saveAndWatch(): void {
    storeState()
    const startTimer = () => {
      timer = window.setTimeout(saveAndWatch, SAVE_DELAY)
    }
    scope?.run(() => watch(save, startTimer, { once: true, flush: 'post' }))
  }

  // Phones may discard a hidden page without a `pagehide` event.
  const storeIfHidden = () => document.hidden && storeState()
  document.addEventListener('visibilitychange', storeIfHidden)
  window.addEventListener('pagehide', storeState)
  onScopeDispose(() => {
    window.clearTimeout(timer)
    document.removeEventListener('visibilitychange', storeIfHidden)
    window.removeEventListener('pagehide', storeState)
    storeState()
  })

  try {
    return isBackNavigation || (afterReload && isRestoredPage)
      ? (store.read() as T | undefined)
      : undefined
  } catch {
    return undefined
  }
}
