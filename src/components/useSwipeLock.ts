import { onScopeDispose } from 'vue'
import { host } from '#host'

/**
 * Listeners (`v-on="useSwipeLock()"`) for what is dragged sideways: meanwhile, and a moment longer,
 * the host's swipe back stays locked. `isWanted` is asked when a touch begins; its end always counts.
 */
export function useSwipeLock(isWanted = () => true) {
  let locked = false
  let timer = 0
  const set = (on: boolean) => {
    window.clearTimeout(timer)
    if (on === locked) return
    locked = on
    host.forbidSwipeBack(on)
  }
  const release = () => {
    window.clearTimeout(timer)
    timer = window.setTimeout(() => set(false), 300)
  }
  onScopeDispose(() => set(false))
  return { touchstart: () => set(isWanted()), touchend: release, touchcancel: release }
}
