/*
 * Turns scroll events into the state of a bar that slides away and back. showing and hiding mark a
 * movement under way, and a timer then settles hidden, 150 ms after showing or 300 ms after hiding
 * began.
 */
import { computed, onScopeDispose, reactive } from 'vue'
import type { ScrollEventInfo } from '../../components/lists/scrollInstance'

const TOP = 12

/** Hides the bar above a list when the user scrolls down, and shows it when they scroll up. */
export function useSlidingBar() {
  const state = reactive({ hidden: false, showing: false, hiding: false })
  const timers = new Set<number>()
  onScopeDispose(() => timers.forEach(window.clearTimeout))

  function settleIn(wait: number): void {
    const timer = window.setTimeout(() => {
      timers.delete(timer)
      // Both flags are set if showBar is called while the bar is hiding. The second check then
      // lets showing win.
      if (state.hiding) state.hidden = true
      if (state.showing) state.hidden = false
      state.hiding = false
      state.showing = false
    }, wait)
    timers.add(timer)
  }

  function showBar(): void {
    if (state.showing) return
    state.showing = true
    settleIn(150)
  }

  function followScroll({ scrollTop, direction }: ScrollEventInfo): void {
    // Tested before hiding, so that reaching the top brings the bar back even during that
    // movement.
    if (scrollTop < TOP) showBar()
    else if (state.hiding) return
    else if (direction === 'up') showBar()
    else {
      state.hiding = true
      settleIn(300)
    }
  }

  // isAway turns true as soon as hiding begins, but false only once a timer has settled.
  return { isAway: computed(() => state.hiding || state.hidden), showBar, followScroll }
}
