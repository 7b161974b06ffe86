import { onScopeDispose, watch } from 'vue'
import { hostManagesPages } from '#host'
import { pushBackHandler } from '../../core/state/backHandlers'

/**
 * While `isOpen` holds, the phone's back key (and with it the swipe back) runs `close` instead of
 * leaving the page.
 */
export function useBackHandler(isOpen: () => boolean, close: () => void): void {
  let release: (() => void) | undefined
  watch(
    isOpen,
    (open) => {
      if (open) {
        release = pushBackHandler(() => isOpen() && close())
      } else if (release) {
        // The swipe that closed it in a host must not take the page along.
        if (hostManagesPages) window.setTimeout(release, 300)
        else release()
        release = undefined
      }
    },
    // At once: a back key that comes in the same moment must meet what the user sees.
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => release?.())
}
