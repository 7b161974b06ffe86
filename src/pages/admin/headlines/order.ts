/** Pixels by which the dragged entry must cover another one to change places with it. */
const OVERLAP = 40

export type Direction = 'up' | 'down'

interface Box {
  top: number
  bottom: number
}

export function findPlace(others: Box[], dragged: Box, direction: Direction): number {
  const place = others.findIndex(({ top, bottom }) =>
    direction === 'down' ? top + OVERLAP >= dragged.bottom : bottom >= dragged.top + OVERLAP,
  )
  return place < 0 ? others.length : place
}

interface Pinnable {
  isTop: '0' | '1'
}

/** Adjusts the index so that all pinned entries stay above the others. */
export function keepInGroup(others: Pinnable[], dragged: Pinnable, place: number): number {
  const pinned = others.filter(({ isTop }) => isTop === '1').length
  return dragged.isTop === '1' ? Math.min(place, pinned) : Math.max(place, pinned)
}
