/*
 * Lets the user drag an element within the window by setting its `left` and `top`. A press records
 * where the pointer and the element are and adds a follower for moves; the release removes it.
 * Unmounting runs the stored cleanup, which also ends a drag in progress.
 */
import type { Directive } from 'vue'
import { getPointerCoord } from '../../core/page/pointer'
import { isMobile, isOstrel } from '../../core/page/userAgent'

type Axes = { x?: unknown; y?: unknown } | null | undefined
type Move = (event: Event) => void

const cleanups = new WeakMap<HTMLElement, () => void>()
/**
 * If the element is larger than the window, `max` is negative and the result is 0.
 */
const clamp = (value: number, max: number) => Math.max(0, Math.min(value, max))

export const qzmoveDirective: Directive<HTMLElement, Axes> = {
  mounted(el, { value }) {
    const touch = isMobile() || isOstrel()
    const [down, move, up] = touch
      ? ['touchstart', 'touchmove', 'touchend']
      : ['mousedown', 'mousemove', 'mouseup']
    // Without an object both directions are free; `{ x: true }` allows only horizontal moves.
    const canX = !value || typeof value !== 'object' || Boolean(value.x)
    const canY = !value || typeof value !== 'object' || Boolean(value.y)
    // The mouse may leave the element. Touch events always go to the element where they started.
    const source: EventTarget = touch ? el : document
    let follow: Move | undefined

    const release = () => {
      if (follow) source.removeEventListener(move, follow)
      follow = undefined
    }
    const press: Move = (event) => {
      // A second finger sends another `touchstart`: without this, the first follower would stay
      // attached for good.
      release()
      const from = event as TouchEvent | MouseEvent
      const startX = getPointerCoord(from, 'clientX')
      const startY = getPointerCoord(from, 'clientY')
      const box = el.getBoundingClientRect()
      // Not the size of the body: its height is 0 if all of its content has `position: fixed`.
      const { clientWidth, clientHeight } = document.documentElement
      follow = (next) => {
        const now = next as TouchEvent | MouseEvent
        // Counts from the start of the drag, so rounding can't add up: an element at 100, pressed
        // at 120 and now pulled to 150, goes to 130.
        const left = box.left + getPointerCoord(now, 'clientX') - startX
        const top = box.top + getPointerCoord(now, 'clientY') - startY
        if (canX) el.style.left = `${clamp(left, clientWidth - box.width)}px`
        if (canY) el.style.top = `${clamp(top, clientHeight - box.height)}px`
      }
      source.addEventListener(move, follow, { passive: true })
    }
    el.addEventListener(down, press, { passive: true })
    source.addEventListener(up, release, { passive: true })
    cleanups.set(el, () => {
      release()
      el.removeEventListener(down, press)
      source.removeEventListener(up, release)
    })
  },
  beforeUnmount: (el) => cleanups.get(el)?.(),
}
