export interface Size {
  width: number
  height: number
}
export interface Point {
  x: number
  y: number
}

/** Offset between the centres of picture and page. `scale`: CSS pixels per picture pixel. */
export interface Place extends Point {
  scale: number
}

/** Midpoint of one or two fingers, measured from the page's centre. `spread`: their distance. */
export interface Grip extends Point {
  spread: number
}

const MAX_ZOOM = 5

const clamp = (value: number, min: number, max: number) => Math.max(min, Math.min(value, max))

export function cropBox(page: Size, { width, height }: Size): Size {
  const scale = Math.min(1, page.width / width)
  return { width: width * scale, height: height * scale }
}

export const fitPicture = (picture: Size, page: Size): Place => ({
  x: 0,
  y: 0,
  scale: Math.min(page.width / picture.width, page.height / picture.height),
})

/** Moves and zooms the picture as the fingers do, but never leaves a part of the crop box empty. */
export function movePicture(
  { x, y, scale }: Place,
  picture: Size,
  box: Size,
  from: Grip = { x: 0, y: 0, spread: 1 },
  to: Grip = from,
): Place {
  const minScale = Math.max(box.width / picture.width, box.height / picture.height)
  const wanted = (scale * to.spread) / from.spread
  const next = clamp(wanted, minScale, minScale * MAX_ZOOM)
  const growth = next / scale
  const room = {
    x: Math.max(0, (picture.width * next - box.width) / 2),
    y: Math.max(0, (picture.height * next - box.height) / 2),
  }
  return {
    x: clamp(to.x - (from.x - x) * growth, -room.x, room.x),
    y: clamp(to.y - (from.y - y) * growth, -room.y, room.y),
    scale: next,
  }
}

/** The part of the picture that is in the crop box, in pixels of the picture. */
export function partInBox({ x, y, scale }: Place, picture: Size, box: Size): Point & Size {
  const width = box.width / scale
  const height = box.height / scale
  return {
    x: (picture.width - width) / 2 - x / scale,
    y: (picture.height - height) / 2 - y / scale,
    width,
    height,
  }
}
