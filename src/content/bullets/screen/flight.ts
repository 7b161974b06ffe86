import type { TextStyle } from './textStyles'

/**
 * A comment that flies over a video. The options of `BulletScreen` name two more fields: `msgKey`
 * is the one with the text, `meKey` the one that marks the user's own comments.
 */
export interface BulletRecord {
  /** Just sent by the user, and shown underlined. */
  isActive?: boolean
  style?: TextStyle
  [field: string]: unknown
}

export interface Flight {
  bullet: BulletRecord
  element: HTMLElement
  width: number
  gap: number
  screenWidth: number
  speed: number
  factor: number
  /** Pixels moved until the last stop. Negative, because bullets fly to the left. */
  moved: number
  /** Time of the last start. 0 while the bullet is stopped. */
  startedAt: number
  /** Stopped, because its report popup is open. */
  isHeld: boolean
  /** The element is already reused for another bullet. */
  isOver: boolean
}

/** Distance from outside the right edge to outside the left edge. */
const wayOf = ({ gap, screenWidth, width }: Flight): number => gap + screenWidth + width + 2

export const moveBy = (x: number): string => `translateX(${x}px) translateY(0) translateZ(0)`

export const renderedOffset = (element: HTMLElement): number => {
  const { transform } = window.getComputedStyle(element)
  return Number(transform.split(',')[4] ?? 0)
}

export function startFlight(flight: Flight): void {
  const { element, moved, speed } = flight
  const way = wayOf(flight)
  flight.startedAt = performance.now()
  element.style.transition = `transform ${Math.max(0, (way + moved) / speed)}s linear`
  element.style.transform = moveBy(-way)
}

export function stopFlights(flights: Flight[]): void {
  // Calculated positions aren't exact enough: the bullets would jump. Reading all positions before
  // changing any style needs only one layout.
  const places = flights.map(({ element }) => renderedOffset(element))
  for (const [i, flight] of flights.entries()) {
    flight.moved = places[i]
    flight.startedAt = 0
    flight.element.style.transition = 'none'
    flight.element.style.transform = moveBy(flight.moved)
  }
}

const movedBy = ({ moved, startedAt, speed }: Flight): number =>
  startedAt ? moved - (speed * (performance.now() - startedAt)) / 1000 : moved

/** Seconds. Slow phones may still show a bullet that should have left the screen. */
const DELAY = 0.3
export const hasLeft = (flight: Flight): boolean =>
  movedBy(flight) <= -wayOf(flight) - DELAY * flight.speed

/**
 * Returns the position of the bullet's right end, or null while the bullet is still entering. After
 * that, a bullet that is stopped by its popup returns 0, so that its lane counts as empty.
 */
export function tailOf(flight: Flight): number | null {
  const { gap, screenWidth, width, isHeld, isOver } = flight
  if (isOver) return 0
  const entered = movedBy(flight) + width + gap
  if (entered >= 0) return null
  return isHeld ? 0 : entered + screenWidth
}
