export interface Point {
  x: number
  y: number
}

interface Box {
  left: number
  top: number
  width: number
  height: number
}

/** Positions may be missing in odd touch events; a picture must never vanish for it. */
const defined = (value: number) => (Number.isNaN(value) ? 0 : value)

const middle = ({ left, top, width, height }: Box): Point => ({
  x: left + width / 2,
  y: top + height / 2,
})

const limit = (value: number, most: number) => Math.max(-most, Math.min(most, value))

/** Where a picture goes that a double tap enlarges to twice its size. */
export function doubleTapOffset(box: Box, tap: Point, viewportHeight: number): Point {
  const center = middle(box)
  const { width, height } = box
  // Near an edge the picture's own edge comes to the screen's.
  const x = center.x - tap.x
  const isAtSide = Math.abs(x) > (width * 3) / 8
  const isWide = width / height >= 1
  const y = limit(center.y - tap.y, Math.max(0, height / 2 - 0.2 * viewportHeight))
  return {
    x: defined(isAtSide ? (Math.sign(x) * width) / 2 : x),
    y: isWide ? 0 : defined(y),
  }
}

/** Keeps the point that lay between the fingers between them, while they spread and wander. */
export function pinchOffset(pinch: {
  /** The picture as it is on the screen, and its offset there. */
  box: Box
  offset: Point
  growth: number
  from: Point
  to: Point
}): Point {
  const { box, offset, growth, from, to } = pinch
  const center = middle(box)
  const along = (axis: 'x' | 'y') =>
    defined(offset[axis] + to[axis] - center[axis] - (from[axis] - center[axis]) * growth)
  return { x: along('x'), y: along('y') }
}

/** Overdrag that turns to the next picture. */
const TURN_DISTANCE = 80

/** A dragged picture that was let go: it stays, comes back to its edge, or turns the page by `turn`. */
export function edgeRule(drag: {
  x: number
  pictureWidth: number
  screenWidth: number
  canTurn: (by: 1 | -1) => boolean
}): { x: number; turn?: 1 | -1 } {
  const { x, pictureWidth, screenWidth, canTurn } = drag
  // A picture narrower than the screen has its rest in the middle.
  const room = Math.max(0, (pictureWidth - screenWidth) / 2)
  const past = Math.abs(x) - room
  if (!(past >= 0) || x === 0) return { x: defined(x) }
  const turn = x < 0 ? 1 : -1
  if (past >= TURN_DISTANCE && canTurn(turn)) return { x: 0, turn }
  return { x: room && Math.sign(x) * room }
}
