import { onBeforeUnmount, onMounted, type Ref, toValue } from 'vue'
import { host } from '#host'
import { isPexa } from '../../core/env'
import { isApp } from '../../core/page/userAgent'

type Target = Element | string | null | undefined

/** The element around a touch that scrolls sideways. */
function findScroller(from: EventTarget | null): Element | undefined {
  let at = from instanceof Element ? from : null
  for (; at && at !== document.documentElement; at = at.parentElement) {
    const scrolls = /auto|scroll/.test(window.getComputedStyle(at).overflowX)
    if (scrolls && at.scrollWidth > at.clientWidth) return at
  }
  return undefined
}

/**
 * The app goes back when a finger moves to the right. Within `target` that waits while a wide table
 * is being scrolled, until the table is at its left edge again.
 */
export function useSidewaysScrollGuard(target: Target | Readonly<Ref<Target>>): void {
  if (!isPexa || !isApp()) return
  let forbidden = false
  let scroller: Element | undefined
  let start: Touch | undefined
  let horizontal = false

  function forbid(on: boolean): void {
    if (forbidden !== on) host.forbidSwipeBack(on)
    forbidden = on
  }
  function begin(event: TouchEvent): void {
    start = event.touches[0]
    horizontal = false
    scroller = start && findScroller(event.target)
    if (scroller?.scrollLeft) forbid(true)
  }
  function move({ touches: [point] }: TouchEvent): void {
    if (!scroller || !start || !point) return
    const dx = Math.abs(point.clientX - start.clientX)
    const dy = Math.abs(point.clientY - start.clientY)
    if (dx || dy) horizontal = dx > dy
    if (horizontal) forbid(scroller.scrollLeft > 0)
  }
  function end(): void {
    forbid(false)
    scroller = undefined
    horizontal = false
  }

  const steps = { touchstart: begin, touchmove: move, touchend: end, touchcancel: end }
  let element: Element | Document = document
  onMounted(() => {
    const value = toValue(target)
    element = (typeof value === 'string' ? document.querySelector(value) : value) ?? document
    for (const [name, step] of Object.entries(steps)) {
      element.addEventListener(name, step as EventListener, { passive: true })
    }
  })
  onBeforeUnmount(() => {
    for (const [name, step] of Object.entries(steps)) {
      element.removeEventListener(name, step as EventListener)
    }
    end()
  })
}
