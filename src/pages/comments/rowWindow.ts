/*
 * Lets the rows below one component share a single IntersectionObserver and a single drawing
 * queue, handed down with provide and inject. `provideRowRendering` must run in the setup of an
 * ancestor, because `useRowWindow` only asserts that a provider exists.
 */
import { inject, nextTick, onBeforeUnmount, provide } from 'vue'
import { nextPaint } from '../../core/page/timing'
import { SCROLL_BOX } from './selectors'

/** When a row is rendered: at once, when the phone has time, or when it is near the screen. */
export type RenderTime = 'now' | 'soon' | 'near'

type Watcher = (entry: IntersectionObserverEntry) => void
interface RowWindow {
  watch: (row: Element, fn: Watcher) => void
  forget: (row: Element) => void
  drawSoon: (draw: () => void) => void
  cancelDraw: (draw: () => void) => void
}
const ROW_WINDOW = Symbol('rows near the screen')
const ROOT_MARGIN = '1500px 0px'
/** After this many milliseconds of rendering, a pause lets slow phones react to touches. */
const SLICE = 50

function drawInSlices(): Pick<RowWindow, 'drawSoon' | 'cancelDraw'> {
  const waiting = new Set<() => void>()
  let isDrawing = false
  async function drawAll(): Promise<void> {
    if (isDrawing) return
    isDrawing = true
    let start = performance.now()
    // A Set also visits entries that are added during the loop, so this one run handles draws that
    // arrive while it waits. Each is deleted before it runs, so a draw can queue itself again.
    for (const draw of waiting) {
      waiting.delete(draw)
      draw()
      await nextTick()
      // With draws of 20 ms each, 20 and 40 are below 50 and the loop goes on; at 60 it waits for
      // a paint and restarts the clock.
      if (performance.now() - start < SLICE) continue
      await nextPaint()
      start = performance.now()
    }
    isDrawing = false
  }
  return {
    drawSoon(draw) {
      waiting.add(draw)
      void drawAll()
    },
    cancelDraw: (draw) => waiting.delete(draw),
  }
}

export function provideRowRendering(): void {
  const watchers = new WeakMap<Element, Watcher>()
  let observer: IntersectionObserver | undefined
  provide<RowWindow>(ROW_WINDOW, {
    watch(row, fn) {
      // Created with the first watched row, since the scroll box is found from that row, which
      // must already be in the page.
      observer ??= new IntersectionObserver(
        (entries) => {
          for (const entry of entries) watchers.get(entry.target)?.(entry)
        },
        { root: row.closest(SCROLL_BOX), rootMargin: ROOT_MARGIN },
      )
      watchers.set(row, fn)
      observer.observe(row)
    },
    forget: (row) => observer?.unobserve(row),
    ...drawInSlices(),
  })
  onBeforeUnmount(() => observer?.disconnect())
}

export const useRowWindow = () => inject<RowWindow>(ROW_WINDOW)!
