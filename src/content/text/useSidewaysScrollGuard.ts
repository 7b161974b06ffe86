/*
 * Follows one touch at a time and tells the host when swiping back has to be blocked. The start of
 * a touch looks for a scrollable element, moves check its scroll position again, and the end of
 * the touch or unmounting lifts the block. The handlers share the state of the current touch, and
 * `forbid` calls the host only when the value changes.
 */
import { onBeforeUnmount, onMounted, type Ref, toValue } from 'vue'
import { host } from '#host'
import { isPexa } from '../../core/env'
import { isApp } from '../../core/page/userAgent'

type Target = Element | string | null | undefined

/**
 * Walks up from the touched element to the nearest one that can really scroll sideways, leaving
 * out the root element.
 */
function findScroller(from: EventTarget | null): Element | undefined {
  let at = from instanceof Element ? from : null
  for (; at && at !== document.documentElement; at = at.parentElement) {
    const scrolls = /auto|scroll/.test(window.getComputedStyle(at).overflowX)
    if (scrolls && at.scrollWidth > at.clientWidth) return at
  }
  return undefined
}

/**
 * In the app, swiping to the right goes back. Disables this for touches on content of `target` that
 * can scroll to the left, such as a wide table.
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
    // Without any distance from the start, the earlier direction stays valid.
    if (dx || dy) horizontal = dx > dy
    if (horizontal) forbid(scroller.scrollLeft > 0)
  }
  function end(): void {
    forbid(false)
    scroller = undefined
    horizontal = false
  }

  const handlers = { touchstart: begin, touchmove: move, touchend: end, touchcancel: end }
  let element: Element | Document = document
  onMounted(() => {
    const value = toValue(target)
    // A selector or template ref can be resolved only after mounting. `element` keeps the result,
    // so that the listeners are later removed from the same node.
    element = (typeof value === 'string' ? document.querySelector(value) : value) ?? document
    for (const [name, handler] of Object.entries(handlers)) {
      element.addEventListener(name, handler as EventListener, { passive: true })
    }
  })
  onBeforeUnmount(() => {
    for (const [name, handler] of Object.entries(handlers)) {
      element.removeEventListener(name, handler as EventListener)
    }
    end()
  })
}
