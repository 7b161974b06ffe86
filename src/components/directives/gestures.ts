/**
 * Tells taps, long presses and swipes apart by where and when a touch starts and ends.
 * `chooseGesture` first classifies the touch, then treats a small swipe without a handler as if
 * the finger had not moved.
 */
export type Gesture = 'click' | 'press' | 'left' | 'right' | 'up' | 'down'

export interface Point {
  x: number
  y: number
  /** Milliseconds. */
  time: number
}

export const PRESS_TIME = 800
const CLICK_TIME = 300

export const isSmallMove = (dx: number, dy: number): boolean =>
  Math.abs(dx) < 20 && Math.abs(dy) < 10

function classifyGesture(start: Point, end: Point): Gesture | undefined {
  const dx = end.x - start.x
  // Page coordinates grow downwards; the swapped order makes upward moves positive, as the angles
  // below expect.
  const dy = start.y - end.y
  const duration = end.time - start.time
  if (Math.abs(dx) < 1 && Math.abs(dy) < 1) return stillGesture(duration)
  const angle = (Math.atan2(dy, dx) * 180) / Math.PI
  if (angle >= -45 && angle < 45) return 'right'
  if (angle >= 45 && angle < 135) return 'up'
  if (angle >= -135 && angle < -45) return 'down'
  return 'left'
}

/**
 * A touch between the limits, say of 500 ms, is neither.
 */
function stillGesture(duration: number): Gesture | undefined {
  if (duration <= CLICK_TIME) return 'click'
  return duration >= PRESS_TIME ? 'press' : undefined
}

/** Fingers move a little during a tap: ignores small moves in directions without a handler. */
export function chooseGesture(
  start: Point,
  end: Point,
  handled: (gesture: Gesture) => boolean,
): Gesture | undefined {
  // Example: 19 px left and 9 px down is 'left', at about -155°. Without a handler for it, a
  // duration of 200 ms makes it a click.
  const gesture = classifyGesture(start, end)
  if (!gesture || gesture === 'click' || gesture === 'press' || handled(gesture)) return gesture
  const small = isSmallMove(end.x - start.x, end.y - start.y)
  return small ? stillGesture(end.time - start.time) : gesture
}
