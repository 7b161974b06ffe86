import type { TextStyle } from './textStyles'

/** Any record; which of its fields hold the text and the own mark is said by the screen's options. */
export interface BulletRecord {
  /** Just sent by the viewer: underlined. */
  isActive?: boolean
  style?: TextStyle
  [field: string]: unknown
}

/** A bullet on its way. */
export interface Flight {
  bullet: BulletRecord
  element: HTMLElement
  width: number
  gap: number
  screenWidth: number
  speed: number
  factor: number
  /** How far it had come when it last stood still: 0 at its start, then less. */
  moved: number
  /** 0: it stands. */
  setOffAt: number
  /** Stands still while the viewer may report it. */
  isHeld: boolean
  /** Its element flies on with another bullet. */
  isOver: boolean
}

/** From beyond the right edge to beyond the left one. */
const wayOf = ({ gap, screenWidth, width }: Flight): number => gap + screenWidth + width + 2

export const moveBy = (x: number): string => `translateX(${x}px) translateY(0) translateZ(0)`

export const drawnAt = (element: HTMLElement): number => {
  const { transform } = window.getComputedStyle(element)
  return Number(transform.split(',')[4] ?? 0)
}

export function setOff(flight: Flight): void {
  const { element, moved, speed } = flight
  const way = wayOf(flight)
  flight.setOffAt = performance.now()
  element.style.transition = `transform ${Math.max(0, (way + moved) / speed)}s linear`
  element.style.transform = moveBy(-way)
}

export function stop(flights: Flight[]): void {
  // Here the place must be exact, or they would jump. All are read before the first is written.
  const places = flights.map(({ element }) => drawnAt(element))
  for (const [i, flight] of flights.entries()) {
    flight.moved = places[i]
    flight.setOffAt = 0
    flight.element.style.transition = 'none'
    flight.element.style.transform = moveBy(flight.moved)
  }
}

const movedBy = ({ moved, setOffAt, speed }: Flight): number =>
  setOffAt ? moved - (speed * (performance.now() - setOffAt)) / 1000 : moved

/** A busy phone draws it a little later than the clock says. */
const DELAY = 0.3
export const hasLeft = (flight: Flight): boolean =>
  movedBy(flight) <= -wayOf(flight) - DELAY * flight.speed

/** Where it ends inside the layer; null while it or its gap still comes in. */
export function tailOf(flight: Flight): number | null {
  const { gap, screenWidth, width, isHeld, isOver } = flight
  if (isOver) return 0
  const entered = movedBy(flight) + width + gap
  if (entered >= 0) return null
  return isHeld ? 0 : entered + screenWidth
}
