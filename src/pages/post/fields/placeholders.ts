import { type FunctionalComponent, h } from 'vue'
import { computeImageSize } from '../../../content/media/imageSize'
import { isMediaVisible } from '../../../content/media/mediaVisibility'
import { topic, topicFields } from '../../../core/post'
import type { AttachmentEntry, PostField } from '../../../core/records'
import { parseJsonSafe } from '../../../core/text/markupText'
import { shownFormFields } from './formFields'
import { findSlides } from './slides'

/**
 * They keep the place of what loads late, so that nothing below it jumps. The sizes follow from the
 * parts' own styles, which come too late to be used here; `tests/fields.test.ts` compares them.
 */
type Placeholder = FunctionalComponent<{ field?: PostField }>

/** Its margins are the part's own, which may fall together with those of its neighbours. */
const box = (height: number, margins?: { marginTop?: string; marginBottom?: string }) =>
  h('div', { style: { height: `${height}px`, ...margins } })

/** Two facts and a button. */
export const ActivityPlaceholder: Placeholder = () => box(176)

/** Its head, and mostly one line for each answer. */
export const FormPlaceholder: Placeholder = () =>
  box(40 + 40 * shownFormFields(topicFields.value).length)

/** An interview's height is unknown, but it is mostly longer than a screen. */
export const InterviewPlaceholder: Placeholder = () =>
  h('div', {
    style: {
      height: '100vh',
      background:
        'repeating-linear-gradient(var(--surface-muted-color) 0 14px, transparent 0 32px)',
    },
  })

export const AttachmentPlaceholder: Placeholder = ({ field }) => {
  const list = parseJsonSafe<AttachmentEntry[]>(field?.fieldValue ?? '')
  const { images = [], attachments = [] } = topic.value ?? {}
  const rows = (Array.isArray(list) ? list : []).map(({ id }) => {
    const image = images.find((one) => one.id === id)
    const status = (image ?? attachments.find((one) => one.id === id))?.status
    if (!isMediaVisible(status, topic.value)) return null
    const height = image ? computeImageSize({ image, type: 'topic' }).imgHeight + 4 : 60
    return box(height, { marginBottom: '8px' })
  })
  return rows.length ? h('div', { style: { marginTop: '12px' } }, rows) : null
}

export const CarouselPlaceholder: Placeholder = () => box(findSlides()[0]?.showHeight ?? 0)

/** A row of buttons, and the community's name. */
export const FooterPlaceholder: FunctionalComponent<{ hasButtons: boolean; hasLogo: boolean }> = ({
  hasButtons,
  hasLogo,
}) => [
  hasButtons && box(44, { marginTop: '20px' }),
  hasLogo && box(26, { marginTop: '32px', marginBottom: '32px' }),
]
FooterPlaceholder.props = ['hasButtons', 'hasLogo']
