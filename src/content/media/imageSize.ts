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
  /** The style that the text gives the picture. */
  stylestr?: string
  /** Pictures of comments stand further in. */
  type?: string
  /** Measured room; without it the page's width counts. */
  parentWidth?: number
  /** Fills the room however small the picture is. */
  isCover?: boolean
}

/** A frame of 3 px on each side marks pictures that wait for review. */
const REVIEW_FRAME = 6

/** The place of a picture, known before it loads. 0 leaves that side to the picture. */
export function computeImageSize(request: Request): ImageSize {
  const { image, stylestr, type, parentWidth, isCover } = request
  let room = parentWidth || viewportWidth.value - (type === 'topic' ? 32 : 64)
  if (image?.status === WAITS_FOR_REVIEW && isAdminMode.value) room -= REVIEW_FRAME

  const styleWidth = getStyleValue(stylestr, 'width') || 0
  let width = Number(image?.width) || styleWidth
  let height = Number(image?.height) || getStyleValue(stylestr, 'height') || 0
  const ratio = width && height ? height / width : 0
  if (getStyleValue(stylestr, 'v') === 1 && styleWidth) width = styleWidth
  if (width > room || isCover) width = room
  if (width && ratio) height = width * ratio
  return { imgWidth: width, imgHeight: height }
}
