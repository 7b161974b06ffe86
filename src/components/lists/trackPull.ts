/*
 * Feeds touch and mouse drags on an element into one set of pull handlers. Both kinds share the
 * start point and the `pulled` flag, and `handlers.move` decides whether a movement belongs to a
 * pull. Mouse drags need extra work that touches don't: listeners on the document, clearing the
 * text selection and blocking the click that follows. The returned function removes all listeners.
 */
import { blockClicks } from '../../core/page/blockClicks'
import { getPointerCoord, TAP_DRIFT } from '../../core/page/pointer'

type PointerEvent = TouchEvent | MouseEvent
interface PullHandlers {
  start(event: PointerEvent): void
  /** Returns whether the list is being pulled down. */
  move(event: PointerEvent): boolean
  end(event: PointerEvent): void
  cancel(): void
}

export function trackPull(el: HTMLElement, handlers: PullHandlers): () => void {
  // With 0, a mouse press in the first second after page load would be taken for a repeated touch.
  let lastTouch = Number.NEGATIVE_INFINITY
  let pulled = false
  let startX = 0
  let startY = 0

  const start = (event: PointerEvent) => {
    pulled = false
    startX = getPointerCoord(event, 'clientX')
    startY = getPointerCoord(event, 'clientY')
    handlers.start(event)
  }
  const move = (event: PointerEvent) => {
    if (!handlers.move(event)) return
    const dx = Math.abs(getPointerCoord(event, 'clientX') - startX)
    const dy = getPointerCoord(event, 'clientY') - startY
    // Prevent the web view's own bounce or refresh, which would move the page a second time.
    if (dy > Math.max(dx, TAP_DRIFT) && event.cancelable) event.preventDefault()
    // Stays true when the pointer moves back, so a drag that returns to its start still blocks the
    // click.
    pulled ||= dy > 10
  }

  const touchStart = (event: TouchEvent) => {
    lastTouch = performance.now()
    start(event)
  }
  const touchEnd = (event: TouchEvent) => {
    // Counts from the end too, because the repeated mouse events follow the release, even after a
    // long touch.
    lastTouch = performance.now()
    handlers.end(event)
  }
  const mouseMove = (event: MouseEvent) => {
    move(event)
    if (pulled) window.getSelection()?.removeAllRanges()
  }
  const mouseEnd = (event: MouseEvent) => {
    stopMouse()
    if (pulled) blockClicks(50)
    handlers.end(event)
  }
  const stopMouse = () => {
    document.removeEventListener('mousemove', mouseMove)
    document.removeEventListener('mouseup', mouseEnd)
  }
  const mouseStart = (event: MouseEvent) => {
    // Web views repeat a touch as mouse events: ignore them.
    if (performance.now() - lastTouch < 1000 || event.button > 0) return
    // In form fields, dragging must still place the cursor or select text.
    if ((event.target as Element).closest?.('input, textarea, select, [contenteditable]')) return
    start(event)
    // On the document, so that the drag continues and ends properly outside `el`.
    document.addEventListener('mousemove', mouseMove)
    document.addEventListener('mouseup', mouseEnd)
  }

  el.addEventListener('touchstart', touchStart, { passive: true })
  // `move` calls `preventDefault`, which a passive listener can't do.
  el.addEventListener('touchmove', move, { passive: false })
  el.addEventListener('touchend', touchEnd, { passive: true })
  el.addEventListener('touchcancel', handlers.cancel, { passive: true })
  el.addEventListener('mousedown', mouseStart)
  return () => {
    stopMouse()
    el.removeEventListener('touchstart', touchStart)
    el.removeEventListener('touchmove', move)
    el.removeEventListener('touchend', touchEnd)
    el.removeEventListener('touchcancel', handlers.cancel)
    el.removeEventListener('mousedown', mouseStart)
  }
}
