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

/** A touch event without a position gives NaN, which would spread to all later offsets. */
const orZero = (value: number) => (Number.isNaN(value) ? 0 : value)

const middle = ({ left, top, width, height }: Box): Point => ({
  x: left + width / 2,
  y: top + height / 2,
})

const limit = (value: number, most: number) => Math.max(-most, Math.min(most, value))

export function doubleTapOffset(box: Box, tap: Point, viewportHeight: number): Point {
  const center = middle(box)
  const { width, height } = box
  // Horizontally, the tapped point stays in place. Near the left or right edge, that edge stays
  // instead, so that no narrow strip of the picture is hidden.
  const x = center.x - tap.x
  const isAtSide = Math.abs(x) > (width * 3) / 8
  const isWide = width / height >= 1
  const y = limit(center.y - tap.y, Math.max(0, height / 2 - 0.2 * viewportHeight))
  return {
    x: orZero(isAtSide ? (Math.sign(x) * width) / 2 : x),
    y: isWide ? 0 : orZero(y),
  }
}

/** Returns the offset that keeps the same point of the picture between the fingers. */
export function pinchOffset(pinch: {
  box: Box
  offset: Point
  growth: number
  from: Point
  to: Point
}): Point {
  const { box, offset, growth, from, to } = pinch
  const center = middle(box)
  const along = (axis: 'x' | 'y') =>
    orZero(offset[axis] + to[axis] - center[axis] - (from[axis] - center[axis]) * growth)
  return { x: along('x'), y: along('y') }
}

/** Pixels. Dragging a picture this far past its edge opens the next or previous one. */
const TURN_DISTANCE = 80

/** Returns where a released picture moves. `turn`: opens the next (1) or previous (-1) picture. */
export function positionAfterDrag(drag: {
  x: number
  pictureWidth: number
  screenWidth: number
  canTurn: (by: 1 | -1) => boolean
}): { x: number; turn?: 1 | -1 } {
  const { x, pictureWidth, screenWidth, canTurn } = drag
  const room = Math.max(0, (pictureWidth - screenWidth) / 2)
  const past = Math.abs(x) - room
  if (!(past >= 0) || x === 0) return { x: orZero(x) }
  const turn = x < 0 ? 1 : -1
  if (past >= TURN_DISTANCE && canTurn(turn)) return { x: 0, turn }
  return { x: room && Math.sign(x) * room }
}
