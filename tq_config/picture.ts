export interface Point {
  x: number
  y: number
}

/** How the picture lies in the window. */
export const view = { left: 0, top: 0, origin: 'center', scale: 1 }

let initial = { ...view }
let scaleOrigin: Point = { x: 0, y: 0 }
let picture: HTMLElement

export function draw(smooth: boolean): void {
  picture.style.transition = smooth ? 'all 0.15s' : 'none'
  picture.style.transformOrigin = view.origin
  picture.style.transform = `translate(${view.left}px, ${view.top}px) scale(${view.scale})`
}

/** The picture lies like this when it opens, and returns to it. */
export function record(element: HTMLElement, left: number, top: number): void {
  picture = element
  Object.assign(view, { left, top, scale: 1 })
  initial = { ...view }
  draw(false)
}

export function reduction(): void {
  Object.assign(view, initial)
}

export const isSmaller = (): boolean => view.scale < initial.scale
export const isLarger = (): boolean => view.scale > initial.scale

/** Which place of the unscaled picture lies at a place of the window. */
export function inPicture({ clientX, clientY }: { clientX: number; clientY: number }): Point {
  const { left, top, scale } = view
  return {
    x: (clientX - left - (1 - scale) * scaleOrigin.x) / scale,
    y: (clientY - top - (1 - scale) * scaleOrigin.y) / scale,
  }
}

/** Moves the transform's origin and the offset with it, so that the picture stays where it was. */
export function moveOrigin({ x, y }: Point): void {
  view.left += (view.scale - 1) * (x - scaleOrigin.x)
  view.top += (view.scale - 1) * (y - scaleOrigin.y)
  view.origin = `${x}px ${y}px`
  scaleOrigin = { x, y }
}

/** How far the side from `start` to `end` must move to lie over the middle again. */
const wayBack = (start: number, end: number, middle: number): number =>
  Math.max(0, middle - end) - Math.max(0, start - middle)

/** A picture dragged out of the window could not be dragged back. */
export function keepInSight(): void {
  const { offsetWidth, offsetHeight } = picture
  const left = view.left + (1 - view.scale) * scaleOrigin.x
  const top = view.top + (1 - view.scale) * scaleOrigin.y
  view.left += wayBack(left, left + offsetWidth * view.scale, window.innerWidth / 2)
  view.top += wayBack(top, top + offsetHeight * view.scale, window.innerHeight / 2)
}
