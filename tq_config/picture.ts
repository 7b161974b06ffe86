export interface Point {
  x: number
  y: number
}

export const view = { left: 0, top: 0, origin: 'center', scale: 1 }

let initial = { ...view }
let scaleOrigin: Point = { x: 0, y: 0 }
let picture: HTMLElement

export function draw(smooth: boolean): void {
  picture.style.transition = smooth ? 'all 0.15s' : 'none'
  picture.style.transformOrigin = view.origin
  picture.style.transform = `translate(${view.left}px, ${view.top}px) scale(${view.scale})`
}

/** Stores the initial position, which `reduction` restores. */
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

/** Converts a point of the window to a point of the unscaled picture. */
export function inPicture({ clientX, clientY }: { clientX: number; clientY: number }): Point {
  const { left, top, scale } = view
  return {
    x: (clientX - left - (1 - scale) * scaleOrigin.x) / scale,
    y: (clientY - top - (1 - scale) * scaleOrigin.y) / scale,
  }
}

/** Sets the point around which the picture is zoomed, without moving the picture itself. */
export function moveOrigin({ x, y }: Point): void {
  view.left += (view.scale - 1) * (x - scaleOrigin.x)
  view.top += (view.scale - 1) * (y - scaleOrigin.y)
  view.origin = `${x}px ${y}px`
  scaleOrigin = { x, y }
}

/** How far the range from `start` to `end` must move to cover `middle`. */
const distanceToCover = (start: number, end: number, middle: number): number =>
  Math.max(0, middle - end) - Math.max(0, start - middle)

/** Moves a picture that was dragged out of reach back over the middle of the window. */
export function keepInSight(): void {
  const { offsetWidth, offsetHeight } = picture
  const left = view.left + (1 - view.scale) * scaleOrigin.x
  const top = view.top + (1 - view.scale) * scaleOrigin.y
  view.left += distanceToCover(left, left + offsetWidth * view.scale, window.innerWidth / 2)
  view.top += distanceToCover(top, top + offsetHeight * view.scale, window.innerHeight / 2)
}
