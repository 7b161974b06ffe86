import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { isBackNavigation, isRestoredPage } from '../core/state/backNavigation'
import { LEFT_PAGE_PREFIX } from '../core/user/lastUser'
import { restoredStore } from './restoredStore'

const SAVE_DELAY = 1000

/**
 * Stores the result of `save` when the user leaves the page, and returns it when they come back: in
 * a browser, opening a link replaces the page, often the whole document. `name` identifies the
 * page. `afterReload` also restores the state after a reload or a new release: use it for scroll
 * positions, not for data, which a reload should update.
 */
export function useRestoredState<T>(
  name: string,
  save: () => T,
  { afterReload = false } = {},
): T | undefined {
  let store: ReturnType<typeof restoredStore>
  try {
    store = restoredStore(LEFT_PAGE_PREFIX + name)
  } catch {
    // The browser denies access to the storage.
    return undefined
  }

  // Each release names its main script differently.
  const release = document.querySelector('script[type=module][src]')?.getAttribute('src')

  function storeState(): void {
    try {
      store.write({ release, state: save() })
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
    if (!isBackNavigation && !(afterReload && isRestoredPage)) return undefined
    const left = store.read() as { release?: string; state?: T } | undefined
    // Data from another release may lack fields.
    return afterReload || left?.release === release ? left?.state : undefined
  } catch {
    return undefined
  }
}
