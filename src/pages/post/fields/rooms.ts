import { type FunctionalComponent, h } from 'vue'
import { computeImageSize } from '../../../content/media/imageSize'
import { isMediumShown } from '../../../content/media/seenInReview'
import { topic, topicFields } from '../../../core/post'
import type { AttachmentEntry, PostField } from '../../../core/records'
import { viewportWidth } from '../../../core/state/display'
import { parseJsonSafe } from '../../../core/text/markupText'
import { shownFormFields } from './formFields'
import { layOutSlides } from './slides'

/** Rooms keep the place of what loads late, so that nothing below it jumps. */
type Room = FunctionalComponent<{ field?: PostField }>

/** Its margins are the part's own, which may fall together with those of its neighbours. */
const box = (height: number, margins: { marginTop?: string; marginBottom?: string } = {}) =>
  height > 0 ? h('div', { style: { height: `${height}px`, ...margins } }) : null

/** Two facts and a button. */
export const ActivityRoom: Room = () => box(176)

/** Its head, and mostly one line for each answer. */
export const FormRoom: Room = () => box(40 + 40 * shownFormFields(topicFields.value).length)

export const AttachmentRoom: Room = ({ field }) => {
  const list = parseJsonSafe<AttachmentEntry[]>(field?.fieldValue ?? '')
  const { images = [], attachments = [] } = topic.value ?? {}
  const heights = (Array.isArray(list) ? list : []).map(({ id }) => {
    const image = images.find((one) => one.id === id)
    const status = (image ?? attachments.find((one) => one.id === id))?.status
    if (!isMediumShown(status, topic.value)) return 0
    return image ? computeImageSize({ image, type: 'topic' }).imgHeight + 8 : 68
  })
  return box(
    heights.reduce((sum, height) => sum + height, -8),
    { marginBottom: '8px' },
  )
}

export function findSlides() {
  const markers = topicFields.value.find(({ fieldType }) => fieldType === 'PICTURE')?.fieldValue
  return layOutSlides(markers ?? '', topic.value?.images ?? [], viewportWidth.value)
}

export const CarouselRoom: Room = () => box(findSlides()[0]?.showHeight ?? 0)

/** A row of buttons, and the community's name. */
export const FooterRoom: FunctionalComponent<{ hasButtons: boolean; hasLogo: boolean }> = ({
  hasButtons,
  hasLogo,
}) =>
  hasButtons
    ? box(hasLogo ? 134 : 44, { marginTop: '20px' })
    : box(hasLogo ? 58 : 0, { marginTop: '32px' })
FooterRoom.props = ['hasButtons', 'hasLogo']
