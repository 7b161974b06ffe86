export interface Size {
  width: number
  height: number
}
export interface Point {
  x: number
  y: number
}

/** The picture's middle, seen from the middle of the page, and its pixels per own pixel. */
export interface Place extends Point {
  scale: number
}

/** Fingers on the picture: the point between them, and how far they are apart. */
export interface Grip extends Point {
  spread: number
}

const MOST_GROWTH = 5

const between = (value: number, least: number, most: number) =>
  Math.max(least, Math.min(value, most))

/** As large as wanted, or as the page has room for. */
export function cropBox(page: Size, { width, height }: Size): Size {
  const scale = Math.min(1, page.width / width)
  return { width: width * scale, height: height * scale }
}

export const fitPicture = (picture: Size, page: Size): Place => ({
  x: 0,
  y: 0,
  scale: Math.min(page.width / picture.width, page.height / picture.height),
})

/** Where the fingers take the picture, as long as it fills the whole box. */
export function movePicture(
  { x, y, scale }: Place,
  picture: Size,
  box: Size,
  from: Grip = { x: 0, y: 0, spread: 1 },
  to: Grip = from,
): Place {
  const least = Math.max(box.width / picture.width, box.height / picture.height)
  const wanted = (scale * to.spread) / from.spread
  const next = between(wanted, least, least * MOST_GROWTH)
  const growth = next / scale
  const room = {
    x: Math.max(0, (picture.width * next - box.width) / 2),
    y: Math.max(0, (picture.height * next - box.height) / 2),
  }
  return {
    x: between(to.x - (from.x - x) * growth, -room.x, room.x),
    y: between(to.y - (from.y - y) * growth, -room.y, room.y),
    scale: next,
  }
}

/** The part of the picture that lies in the box, in the picture's own pixels. */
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
