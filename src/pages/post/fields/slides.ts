import { topic, topicFields } from '../../../core/post'
import type { PostImage } from '../../../core/records'
import { viewportWidth } from '../../../core/state/display'
import { parseImageTag } from '../../../core/text/markupText'

const TALLEST = 480

/** The pictures that a PICTURE field names, as large as they are shown on a page of this width. */
export function layOutSlides(markers: string, images: PostImage[], pageWidth: number) {
  let limit: number | undefined
  return (markers.match(/\[[^[\]]*\]/g) ?? []).flatMap((marker) => {
    const tag = parseImageTag(marker)
    const image = tag && images.find(({ id }) => String(id) === tag.imgid)
    if (!image) return []
    // A marker without a size gets the whole width and a common form.
    const realWidth = tag.width || pageWidth
    const realHeight = tag.height || (realWidth * 3) / 4
    const width = Math.min(pageWidth, realWidth)
    const height = (width * realHeight) / realWidth
    const showHeight = Math.min(height, limit ?? TALLEST)
    // No later picture stands out over the first one.
    limit ??= showHeight
    const showWidth = (showHeight * width) / height
    return [{ ...image, ...tag, realWidth, realHeight, showWidth, showHeight }]
  })
}

/** Those of the post on screen. */
export function findSlides() {
  const markers = topicFields.value.find(({ fieldType }) => fieldType === 'PICTURE')?.fieldValue
  return layOutSlides(markers ?? '', topic.value?.images ?? [], viewportWidth.value)
}
