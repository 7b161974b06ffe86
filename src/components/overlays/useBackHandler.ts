import { onScopeDispose, watch } from 'vue'
import { hostManagesPages } from '#host'
import { pushBackHandler } from '../../core/state/backHandlers'

/** While `isOpen` returns true, the back key and swipe back call `close` and keep the page open. */
export function useBackHandler(isOpen: () => boolean, close: () => void): void {
  let release: (() => void) | undefined
  watch(
    isOpen,
    (open) => {
      if (open) {
        release = pushBackHandler(() => isOpen() && close())
      } else if (release) {
        // The swipe that has closed the overlay must not also close the page.
        if (hostManagesPages) window.setTimeout(release, 300)
        else release()
        release = undefined
      }
    },
    // `sync`: the back key may be pressed right after the overlay opens or closes.
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => release?.())
}
