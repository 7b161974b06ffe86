import type { Directive } from 'vue'
import { getPointerCoord } from '../../core/page/pointer'
import { isMobile, isOstrel } from '../../core/page/userAgent'

type Axes = { x?: unknown; y?: unknown } | null | undefined
type Move = (event: Event) => void

const stops = new WeakMap<HTMLElement, () => void>()
const between = (value: number, max: number) => Math.max(0, Math.min(value, max))

/** The element follows the finger and stays within the page. */
export const qzmoveDirective: Directive<HTMLElement, Axes> = {
  mounted(el, { value }) {
    const touch = isMobile() || isOstrel()
    const [down, move, up] = touch
      ? ['touchstart', 'touchmove', 'touchend']
      : ['mousedown', 'mousemove', 'mouseup']
    const canX = !value || typeof value !== 'object' || Boolean(value.x)
    const canY = !value || typeof value !== 'object' || Boolean(value.y)
    // A mouse outruns the element; a finger's events stay with the element that it touched.
    const source: EventTarget = touch ? el : document
    let follow: Move | undefined

    const release = () => {
      if (follow) source.removeEventListener(move, follow)
      follow = undefined
    }
    const press: Move = (event) => {
      release()
      const from = event as TouchEvent | MouseEvent
      const startX = getPointerCoord(from, 'clientX')
      const startY = getPointerCoord(from, 'clientY')
      const box = el.getBoundingClientRect()
      // Not the body: it has no height where the page lies over it.
      const { clientWidth, clientHeight } = document.documentElement
      follow = (next) => {
        const now = next as TouchEvent | MouseEvent
        const left = box.left + getPointerCoord(now, 'clientX') - startX
        const top = box.top + getPointerCoord(now, 'clientY') - startY
        if (canX) el.style.left = `${between(left, clientWidth - box.width)}px`
        if (canY) el.style.top = `${between(top, clientHeight - box.height)}px`
      }
      source.addEventListener(move, follow, { passive: true })
    }
    el.addEventListener(down, press, { passive: true })
    source.addEventListener(up, release, { passive: true })
    stops.set(el, () => {
      release()
      el.removeEventListener(down, press)
      source.removeEventListener(up, release)
    })
  },
  beforeUnmount: (el) => stops.get(el)?.(),
}
