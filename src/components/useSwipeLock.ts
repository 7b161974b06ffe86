import { onScopeDispose } from 'vue'
import { host } from '#host'

/**
 * Returns listeners (`v-on="useSwipeLock()"`) for elements that the user drags sideways. They turn
 * off the app's swipe gesture for going back until 300 ms after the touch, as the app may recognize
 * the gesture late. `isWanted` is checked when a touch starts.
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
