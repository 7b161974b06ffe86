/**
 * The image service scales images on request: "photo_1200x800.jpg@750-500-90-f.jpg" returns
 * "photo_1200x800.jpg" with 750 x 500 pixels and a quality of 90 %.
 */

const MAX_SIDE = 20000

interface Size {
  width: number
  height: number
}

/** Limits a size to `MAX_SIDE` and to the size of the stored image (`urlw`, `urlh`). */
export function clampImageSize(size: {
  w: number
  h: number
  urlw?: number | string
  urlh?: number | string
}): { nw: number; nh: number } {
  let { w, h } = size
  if (w > MAX_SIDE) [w, h] = [MAX_SIDE, (MAX_SIDE * h) / w]
  if (h > MAX_SIDE) [w, h] = [(MAX_SIDE * w) / h, MAX_SIDE]
  const [storedWidth, storedHeight] = [Number(size.urlw), Number(size.urlh)]
  const isSmaller = (storedWidth && storedWidth < w) || (storedHeight && storedHeight < h)
  if (isSmaller && storedWidth && storedHeight) return { nw: storedWidth, nh: storedHeight }
  return { nw: w, nh: h }
}

function splitFileExtension(name: string, noExtension = false) {
  const dot = noExtension ? -1 : name.lastIndexOf('.')
  return dot < 0
    ? { prename: name, ext: '' }
    : { prename: name.slice(0, dot), ext: name.slice(dot) }
}

function sizeInName(name: string): Size | undefined {
  const found = /_(\d+)x(\d+)$/.exec(name)
  return found ? { width: Number(found[1]), height: Number(found[2]) } : undefined
}

export interface ThumbnailRequest {
  src?: string
  /** Size of the stored image. */
  originWidth?: number | string
  originHeight?: number | string
  /** Size on the page in CSS pixels. One side is enough if the file name contains a size. */
  width?: number
  height?: number
  /** Image pixels per CSS pixel. Without `width` and `height`: scale of the stored image. */
  size?: number
  /** Quality in percent. */
  r?: number
  /** If set, `src` is returned unchanged. */
  isNo?: unknown
}

function calcThumbnailSize(name: string, request: ThumbnailRequest) {
  const { originWidth, originHeight, width = 0, height = 0, size = 2 } = request
  const stored = sizeInName(name)
  if ((width && height) || !stored) {
    return clampImageSize({
      w: width * size,
      h: height * size,
      urlw: originWidth,
      urlh: originHeight,
    })
  }
  const scale = width ? width / stored.width : height ? height / stored.height : 1
  return clampImageSize({
    w: stored.width * scale * size,
    h: stored.height * scale * size,
    urlw: stored.width,
    urlh: stored.height,
  })
}

const scalableSource = /\/tinyimage\/|\/qztinyimage|\/origin_file/
const scalableFile = /\.(png|jpg|jpeg|bmp|webp)$/

export function getThumbnailUrl(request: ThumbnailRequest): string {
  const { src = '', width = 0, height = 0, r = 90, isNo } = request
  if (!src || typeof src !== 'string' || isNo || !scalableSource.test(src)) return src
  const isNamed = scalableFile.test(src)
  if (!isNamed && !(src.endsWith('/origin_file') && width && height)) return src

  const address = src.replace(/@[^@/]*$/, '')
  const { prename, ext } = splitFileExtension(address, !isNamed)
  const name = prename.replace(/--org$/, '')
  const { nw, nh } = calcThumbnailSize(name, request)
  // Without a valid size, load the original image: a thumbnail URL would fail.
  if (!(nw > 0 && nh > 0 && Number.isFinite(nw + nh))) return address
  const [w, h] = [nw, nh].map((side) => Math.max(1, Math.round(side)))
  return `${name}${ext}@${w}-${h}-${r}-f${ext}`
}
