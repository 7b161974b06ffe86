import { onScopeDispose, type Ref, ref, shallowRef } from 'vue'
import { host } from '#host'
import type { HeadListCard } from '../../../content/cards/headList'
import { TAP_DRIFT } from '../../../core/page/pointer'
import { throttle } from '../../../core/page/timing'
import { type Direction, findPlace, keepInGroup } from './order'

const HOLD_TIME = 500
const EVALUATION_PAUSE = 200
/** Pixels. The list scrolls while an entry is dragged this close to its edge. */
const EDGE = 10
const SCROLL_PAUSE = 50
const SCROLL_STEP = 100
/** Taps are ignored for this long after a drag, since its end may cause a click on the entry. */
const RESET_TIME = 300

/**
 * Lets users reorder entries by dragging them after a long press. Attach `listeners` to an element
 * that contains all rows. Each row needs the id of its entry as `data-id`.
 */
export function useDragSort(
  items: Ref<HeadListCard[]>,
  scroller: () => HTMLElement | null | undefined,
  onMoved: () => void,
) {
  const dragged = shallowRef<HeadListCard>()
  /** Distance of the dragged entry from the top of the window, in pixels. */
  const top = ref(0)
  const height = ref(0)

  let holdTimer = 0
  let resetTimer = 0
  let scrollTimer = 0
  let start = { clientX: 0, clientY: 0 }
  let grabOffset = 0
  let lastY = 0
  let direction: Direction = 'down'
  let hasWarned = false

  function stopScrolling(): void {
    window.clearInterval(scrollTimer)
    scrollTimer = 0
  }

  function reset(): void {
    window.clearTimeout(holdTimer)
    window.clearTimeout(resetTimer)
    stopScrolling()
    dragged.value = undefined
    hasWarned = false
  }
  onScopeDispose(reset)

  function warn(item: HeadListCard): void {
    if (hasWarned) return
    hasWarned = true
    const message =
      item.isTop === '1' ? '置顶数据禁止拖到非置顶列表中' : '非置顶数据禁止拖到置顶列表中'
    host.showToastMessage({ message })
  }

  function moveToPlace(): void {
    const item = dragged.value
    const root = scroller()
    if (!item || !root) return
    const boxes = new Map<string | undefined, DOMRect>()
    for (const row of root.querySelectorAll<HTMLElement>('[data-id]')) {
      boxes.set(row.dataset.id, row.getBoundingClientRect())
    }
    const others = items.value.filter(({ id }) => id !== item.id)
    const found = findPlace(
      others.map(({ id }) => boxes.get(id) ?? { top: 0, bottom: 0 }),
      { top: top.value, bottom: top.value + height.value },
      direction,
    )
    const place = keepInGroup(others, item, found)
    if (place !== found) warn(item)
    if (items.value[place]?.id === item.id) return
    items.value = [...others.slice(0, place), item, ...others.slice(place)]
    onMoved()
  }

  function scrollAtEdge(): void {
    const root = scroller()
    if (!root) return
    const before = root.scrollTop
    root.scrollTop += direction === 'down' ? SCROLL_STEP : -SCROLL_STEP
    moveToPlace()
    if (root.scrollTop === before) stopScrolling()
  }

  const evaluate = throttle(() => {
    const root = scroller()
    if (!dragged.value || !root) return
    const list = root.getBoundingClientRect()
    const isAtEdge =
      direction === 'up'
        ? top.value <= list.top + EDGE
        : top.value + height.value >= list.bottom - EDGE
    if (!isAtEdge) {
      stopScrolling()
      moveToPlace()
    } else if (!scrollTimer) scrollTimer = window.setInterval(scrollAtEdge, SCROLL_PAUSE)
  }, EVALUATION_PAUSE)

  const listeners = {
    touchstart({ target, touches }: TouchEvent) {
      reset()
      const row = (target as Element).closest<HTMLElement>('[data-id]')
      if (!row || touches.length > 1) return
      const { clientX, clientY } = touches[0]
      start = { clientX, clientY }
      holdTimer = window.setTimeout(() => {
        const box = row.getBoundingClientRect()
        top.value = box.top
        height.value = box.height
        grabOffset = clientY - box.top
        lastY = clientY
        dragged.value = items.value.find(({ id }) => id === row.dataset.id)
        host.vibrate()
      }, HOLD_TIME)
    },
    touchmove(event: TouchEvent) {
      const { clientX, clientY } = event.touches[0]
      if (!dragged.value) {
        const dx = Math.abs(clientX - start.clientX)
        const dy = Math.abs(clientY - start.clientY)
        // After a longer move the browser is scrolling, and would continue during the drag.
        if (Math.max(dx, dy) > TAP_DRIFT) window.clearTimeout(holdTimer)
        return
      }
      event.preventDefault()
      top.value = clientY - grabOffset
      if (clientY !== lastY) direction = clientY > lastY ? 'down' : 'up'
      lastY = clientY
      evaluate()
    },
    touchend() {
      window.clearTimeout(holdTimer)
      stopScrolling()
      resetTimer = window.setTimeout(reset, RESET_TIME)
    },
  }

  return { dragged, top, height, listeners }
}
