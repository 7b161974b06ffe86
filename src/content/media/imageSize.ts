import { isAdminMode } from '../../core/post'
import type { PostImage } from '../../core/records'
import { WAITS_FOR_REVIEW } from '../../core/records/reviewStatus'
import { viewportWidth } from '../../core/state/display'
import { getStyleValue } from '../../core/text/markupText'

export interface ImageSize {
  imgWidth: number
  imgHeight: number
}

interface Request {
  image?: Pick<PostImage, 'width' | 'height' | 'status'>
  stylestr?: string
  /** "topic": a picture of the post. Any other value: one of a comment, whose text is narrower. */
  type?: string
  /** Available width in pixels. Default: the width of the text on the page. */
  parentWidth?: number
  /** Uses the full width, even for small pictures. */
  isCover?: boolean
}

/** A frame of 3 px on each side marks pictures that wait for review. */
const REVIEW_FRAME = 6

/** Returns the size of a picture before it loads. 0: unknown. */
export function computeImageSize(request: Request): ImageSize {
  const { image, stylestr, type, parentWidth, isCover } = request
  let maxWidth = parentWidth || viewportWidth.value - (type === 'topic' ? 32 : 64)
  if (image?.status === WAITS_FOR_REVIEW && isAdminMode.value) maxWidth -= REVIEW_FRAME

  const styleWidth = getStyleValue(stylestr, 'width') || 0
  let width = Number(image?.width) || styleWidth
  let height = Number(image?.height) || getStyleValue(stylestr, 'height') || 0
  const ratio = width && height ? height / width : 0
  if (getStyleValue(stylestr, 'v') === 1 && styleWidth) width = styleWidth
  if (width > maxWidth || isCover) width = maxWidth
  if (width && ratio) height = width * ratio
  return { imgWidth: width, imgHeight: height }
}
