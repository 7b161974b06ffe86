/*
 * Arranges pictures in three columns of equal width, scaling each height to keep the proportions.
 */
import type { LinkedPicture } from '../../../core/records'

export interface Tile extends LinkedPicture {
  width: number | string
  height: number | string
  imgWidth: number
  imgHeight: number
}

/** Some images come without their size. Their URL may contain it, as in "pic_800x600.jpg". */
function sizeOf({ url, width, height }: LinkedPicture) {
  if (Number(width) && Number(height)) return { width: width ?? 0, height: height ?? 0 }
  // For "pic_800x600.jpg" this is 4 and the slice "800x600". Without an underscore it is 0, so no
  // size is read.
  const start = url.indexOf('_') + 1
  const [w, h] = start ? url.slice(start, url.lastIndexOf('.')).split('x') : []
  // A missing part is tested as the text "undefined" and fails; a zero fails in `parseInt`.
  const isSize = /^\d/.test(w) && /^\d/.test(h) && Number.parseInt(w, 10) && Number.parseInt(h, 10)
  return isSize ? { width: w, height: h } : { width: 1600, height: 900 }
}

export function layOutTiles(pictures: LinkedPicture[], pageWidth: number, gap = 3): Tile[][] {
  // A page width of 306 gives (306 - 6) / 3 = 100.
  const imgWidth = (pageWidth - 2 * gap) / 3
  const columns: Tile[][] = [[], [], []]
  const heights = [0, 0, 0]
  for (const picture of pictures) {
    const size = sizeOf(picture)
    const imgHeight =
      (Number.parseFloat(String(size.height)) * imgWidth) / Number.parseFloat(String(size.width))
    // `indexOf` finds the first minimum, so the leftmost column wins a tie.
    const shortest = heights.indexOf(Math.min(...heights))
    heights[shortest] += imgHeight + gap
    columns[shortest].push({ ...picture, ...size, imgWidth, imgHeight })
  }
  return columns
}
