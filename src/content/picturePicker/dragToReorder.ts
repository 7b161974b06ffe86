/*
 * Lets the user reorder a row of pictures by holding one and then dragging it. `touchstart` starts
 * a timer; when it fires, `dragged` gets the index of the picture and `box` its place on the
 * screen. From then on, `touchmove` moves `box` and scrolls the row near the screen edges.
 * `touchend` finds the target from the centre of `box`, calls `swap` and resets. While nothing is
 * dragged, `dragged` is -1.
 */
import { onScopeDispose, ref } from 'vue'
import { host } from '#host'
import { viewportWidth } from '../../core/state/display'

const HOLD_TIME = 500
/** Pixels. A finger that moves farther during the hold time is scrolling. */
const HOLD_TOLERANCE = 10
const EDGE = 16
const SCROLL_STEP = 2
const SCROLL_PAUSE = 15

/**
 * Returns the index that the dragged picture would get if it were inserted at `x`. The picture with
 * this index changes places with it. Dropping it behind all others cancels the drag: returns -1.
 */
export const findDropIndex = (middles: number[], dragged: number, x: number): number =>
  middles.filter((_, place) => place !== dragged).findIndex((middle) => middle > x)

interface Options {
  row: () => HTMLElement | null
  canDrag: (place: number) => boolean
  swap: (from: number, to: number) => void
}

export function useDragToReorder({ row, canDrag, swap }: Options) {
  const dragged = ref(-1)
  const box = ref({ left: 0, top: 0, width: 0, height: 0 })
  let start = { clientX: 0, clientY: 0 }
  let holdTimer = 0
  let scrollTimer = 0

  const tiles = () => [...(row()?.querySelectorAll('[data-picture]') ?? [])]

  function scroll(step: number): void {
    // Every `touchmove` of a drag gets here, so the old interval must end first; otherwise
    // intervals would add up and the row would scroll faster and faster.
    window.clearInterval(scrollTimer)
    if (!step) return
    scrollTimer = window.setInterval(() => {
      const element = row()
      if (element) element.scrollLeft += step
    }, SCROLL_PAUSE)
  }

  function reset(): void {
    window.clearTimeout(holdTimer)
    scroll(0)
    dragged.value = -1
  }
  onScopeDispose(reset)

  function place({ clientX, clientY }: Touch): void {
    const { width, height } = box.value
    // Keeps the finger at the centre of the box: with `clientX` 200 and a width of 80, `left`
    // becomes 160.
    box.value = { width, height, left: clientX - width / 2, top: clientY - height / 2 }
  }

  const listeners = {
    touchstart({ target, touches }: TouchEvent) {
      reset()
      const tile = (target as Element).closest('[data-picture]')
      const from = tile ? tiles().indexOf(tile) : -1
      if (!tile || touches.length > 1 || !canDrag(from)) return
      const [{ clientX, clientY }] = touches
      start = { clientX, clientY }
      holdTimer = window.setTimeout(() => {
        const { left, top, width, height } = tile.getBoundingClientRect()
        box.value = { left, top, width, height }
        dragged.value = from
        host.vibrate()
      }, HOLD_TIME)
    },
    touchmove(event: TouchEvent) {
      const [touch] = event.touches
      if (dragged.value < 0) {
        const distance = Math.hypot(touch.clientX - start.clientX, touch.clientY - start.clientY)
        if (distance > HOLD_TOLERANCE) window.clearTimeout(holdTimer)
        return
      }
      // Keeps the browser from scrolling during a drag. This has no effect in a passive listener,
      // so `touchmove` must not be registered as one.
      event.preventDefault()
      place(touch)
      const { left, width } = box.value
      if (left < EDGE) scroll(-SCROLL_STEP)
      else scroll(left + width > viewportWidth.value - EDGE ? SCROLL_STEP : 0)
    },
    touchend(event: TouchEvent) {
      const from = dragged.value
      if (from >= 0) {
        // Prevents a click on the picture.
        event.preventDefault()
        // Measured at the drop, because scrolling during the drag moves the tiles. The middles and
        // `box` both count from the edge of the viewport, so they can be compared.
        const middles = tiles().map((tile) => {
          const { left, width } = tile.getBoundingClientRect()
          return left + width / 2
        })
        const to = findDropIndex(middles, from, box.value.left + box.value.width / 2)
        if (to >= 0) swap(from, to)
      }
      reset()
    },
    touchcancel: reset,
  }

  return { dragged, box, listeners }
}
