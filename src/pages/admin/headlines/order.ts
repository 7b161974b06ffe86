/** How far an entry must be covered before it counts as passed. */
const OVERLAP = 40

export type Direction = 'up' | 'down'

interface Box {
  top: number
  bottom: number
}

/** Before which of the other rows a dragged entry belongs; their number for the end. */
export function findPlace(others: Box[], dragged: Box, direction: Direction): number {
  const place = others.findIndex(({ top, bottom }) =>
    direction === 'down' ? top + OVERLAP >= dragged.bottom : bottom >= dragged.top + OVERLAP,
  )
  return place < 0 ? others.length : place
}

interface Pinnable {
  isTop: '0' | '1'
}

/** Pinned entries stand first: nothing is dragged over that boundary. */
export function keepInGroup(others: Pinnable[], dragged: Pinnable, place: number): number {
  const pinned = others.filter(({ isTop }) => isTop === '1').length
  return dragged.isTop === '1' ? Math.min(place, pinned) : Math.max(place, pinned)
}
