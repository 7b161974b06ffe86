/*
 * Turns wheel, pointer and double-click events into changes of the shared `view`, which `draw`
 * then puts on the screen. `touches` holds the pointers that are down: two make a pinch, and a
 * single one drags an enlarged picture. When the last one is lifted, the picture is brought back
 * into sight or reset.
 */
import {
  draw,
  inPicture,
  isLarger,
  isSmaller,
  keepInSight,
  moveOrigin,
  type Point,
  reduction,
  view,
} from './picture'

interface Touch extends Point {
  clientX: number
  clientY: number
}

/** By pointer id. `x` and `y`: the finger's position in the picture, only updated by `press`. */
const touches = new Map<number, Touch>()

const doubleClickTime = 500
const doubleClickReach = 10
/**
 * The infinite time difference keeps the first click from counting as a double click.
 */
let lastClick = { x: 0, y: 0, time: Number.NEGATIVE_INFINITY }

function zoomByWheel(event: WheelEvent): void {
  if (!event.deltaY) return
  event.preventDefault()
  const point = inPicture(event)
  if (event.deltaY < 0) view.scale += 0.1
  else if (view.scale >= 0.2) view.scale -= 0.1
  if (isSmaller()) reduction()
  moveOrigin(point)
  draw(true)
}

function fingerDistance(): number {
  const [a, b] = Array.from(touches.values())
  // Two fingers at the same point would give 0, by which `drag` would divide.
  return Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY) || 1
}

function press({ pointerId, clientX, clientY, currentTarget }: PointerEvent): void {
  // Without the capture, the page misses a mouse button that is released outside the window.
  ;(currentTarget as Element).setPointerCapture(pointerId)
  touches.set(pointerId, { x: 0, y: 0, clientX, clientY })
  const held = Array.from(touches.values())
  // Positions of fingers already down are computed again, since the view may have changed after
  // they landed.
  for (const touch of held) Object.assign(touch, inPicture(touch))
  if (held.length !== 2) return
  const [a, b] = held
  moveOrigin({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
}

function drag({ pointerId, clientX, clientY }: PointerEvent): void {
  const touch = touches.get(pointerId)
  if (!touch) return
  const isPinch = touches.size === 2
  // Must be measured before the touch is updated. If the distance grows from 100 to 150, a scale
  // of 1.2 becomes 1.8.
  const distance = isPinch ? fingerDistance() : 1
  const [dx, dy] = [clientX - touch.clientX, clientY - touch.clientY]
  Object.assign(touch, { clientX, clientY })
  if (isPinch) view.scale = Math.max(0.1, (view.scale * fingerDistance()) / distance)
  else if (!isLarger()) return
  // Each finger sends its own events, so each contributes its share: two fingers that both move 10
  // px add 5 px each.
  view.left += dx / touches.size
  view.top += dy / touches.size
  draw(false)
}

function release({ pointerId }: PointerEvent): void {
  if (!touches.delete(pointerId) || touches.size) return
  if (isLarger()) keepInSight()
  else reduction()
  draw(true)
}

export function handleDoubleClick(event: MouseEvent): void {
  if (isLarger()) reduction()
  else {
    // At the initial scale of 1 this shifts nothing, and the clicked point then stays in place
    // while the scale becomes 2.
    moveOrigin(inPicture(event))
    view.scale = 2
  }
  draw(true)
}

/** Doesn't rely on `dblclick`: some phones don't send it, others zoom the whole page instead. */
export function watchDoubleClick(onDoubleClick: (event: MouseEvent) => void): void {
  window.addEventListener('click', (event) => {
    event.preventDefault()
    const click = { x: event.clientX, y: event.clientY, time: Date.now() }
    const isDouble =
      click.time - lastClick.time <= doubleClickTime &&
      Math.abs(click.x - lastClick.x) <= doubleClickReach &&
      Math.abs(click.y - lastClick.y) <= doubleClickReach
    lastClick = click
    if (isDouble) onDoubleClick(event)
  })
}

export function watchGestures(overlay: HTMLElement): void {
  // Pointers held on a replaced overlay never report their release here; a leftover entry would
  // turn the next drag into a pinch.
  touches.clear()
  // `zoomByWheel` can only prevent scrolling if the listener isn't passive.
  overlay.addEventListener('wheel', zoomByWheel, { passive: false })
  overlay.addEventListener('pointerdown', press)
  overlay.addEventListener('pointermove', drag)
  overlay.addEventListener('pointerup', release)
  overlay.addEventListener('pointercancel', release)
}
