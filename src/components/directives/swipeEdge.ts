/*
 * Detects vertical swipes that go past an end of a scrolled element. The element must be at the
 * same edge when the touch starts and when it ends, and the finger must travel far enough. The
 * listeners are added on devices that pass the user agent checks, and removed before the element
 * unmounts.
 */
import type { Directive } from 'vue'
import { getPointerCoord } from '../../core/page/pointer'
import { isMobile, isOstrel } from '../../core/page/userAgent'

interface Edges {
  next?: () => void
  pre?: () => void
  nextOffset?: number
  preOffset?: number
}

const cleanups = new WeakMap<HTMLElement, () => void>()
const minDistance = (value: unknown) => (Number.isFinite(value) ? (value as number) : 100)
// Rounded up: at the end, fractional positions can add up to slightly less than the height.
const atEnd = (el: HTMLElement) => Math.ceil(el.scrollTop + el.clientHeight) >= el.scrollHeight

/** Calls `next` after a swipe beyond the end of a scrolled element, `pre` beyond its start. */
export const qztouchDirective: Directive<HTMLElement, Edges | null | undefined> = {
  mounted(el, { value }) {
    if (!value || typeof value !== 'object' || !(isMobile() || isOstrel())) return
    let startY = 0
    let canNext = false
    let canPre = false
    const start = (event: TouchEvent) => {
      startY = getPointerCoord(event, 'clientY')
      // Without this check at the start, a swipe that merely scrolls the list to its end would
      // count too.
      canNext = atEnd(el)
      canPre = el.scrollTop === 0
    }
    const end = (event: TouchEvent) => {
      const moved = getPointerCoord(event, 'clientY') - startY
      // A finger moving up gives a negative value: from 500 to 390 is -110, which passes the
      // default of 100, while exactly -100 does not.
      if (canNext && atEnd(el) && moved < -minDistance(value.nextOffset)) {
        canNext = false
        value.next?.()
      }
      if (canPre && el.scrollTop === 0 && moved > minDistance(value.preOffset)) {
        canPre = false
        value.pre?.()
      }
    }
    el.addEventListener('touchstart', start, { passive: true })
    el.addEventListener('touchend', end, { passive: true })
    cleanups.set(el, () => {
      el.removeEventListener('touchstart', start)
      el.removeEventListener('touchend', end)
    })
  },
  beforeUnmount: (el) => cleanups.get(el)?.(),
}
