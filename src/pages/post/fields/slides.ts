/*
 * Computes the sizes of the carousel's slides from the image markers in the post's picture field.
 * Each marker is matched to an image of the post by id, and markers without one are skipped.
 */
import { topic, topicFields } from '../../../core/post'
import type { PostImage } from '../../../core/records'
import { viewportWidth } from '../../../core/state/display'
import { parseImageTag } from '../../../core/text/markupText'

const MAX_HEIGHT = 480

export function layOutSlides(markers: string, images: PostImage[], pageWidth: number) {
  let limit: number | undefined
  return (markers.match(/\[[^[\]]*\]/g) ?? []).flatMap((marker) => {
    const tag = parseImageTag(marker)
    const image = tag && images.find(({ id }) => String(id) === tag.imgid)
    if (!image) return []
    const realWidth = tag.width || pageWidth
    // Without a height the image is taken as 4:3: a width of 360 gives 270.
    const realHeight = tag.height || (realWidth * 3) / 4
    const width = Math.min(pageWidth, realWidth)
    const height = (width * realHeight) / realWidth
    // On a page 360 wide, a first image of 720 × 1440 scales to 360 × 720, is cut to the limit of
    // 480 and shown 240 wide. From then on 480 is the limit.
    const showHeight = Math.min(height, limit ?? MAX_HEIGHT)
    // The carousel is as high as its first image, so the others must not be higher.
    limit ??= showHeight
    const showWidth = (showHeight * width) / height
    return [{ ...image, ...tag, realWidth, realHeight, showWidth, showHeight }]
  })
}

export function findSlides() {
  const markers = topicFields.value.find(({ fieldType }) => fieldType === 'PICTURE')?.fieldValue
  return layOutSlides(markers ?? '', topic.value?.images ?? [], viewportWidth.value)
}
