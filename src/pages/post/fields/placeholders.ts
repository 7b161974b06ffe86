import { type FunctionalComponent, h } from 'vue'
import { computeImageSize } from '../../../content/media/imageSize'
import { isMediaVisible } from '../../../content/media/mediaVisibility'
import { topic, topicFields } from '../../../core/post'
import type { AttachmentEntry, PostField } from '../../../core/records'
import { parseJsonSafe } from '../../../core/text/markupText'
import { shownFormFields } from './formFields'
import { findSlides } from './slides'

/**
 * Reserves the space of a component that loads late, so that nothing below it jumps. The sizes must
 * match the component's styles: `tests/fields.test.ts` checks most of them.
 */
type Placeholder = FunctionalComponent<{ field?: PostField }>

/** Use the same margins as the component, as they can collapse with those of its neighbours. */
const box = (height: number, margins?: { marginTop?: string; marginBottom?: string }) =>
  h('div', { style: { height: `${height}px`, ...margins } })

export const ActivityPlaceholder: Placeholder = () => box(176)

/** The heading, and one line for each field, as most fields need no more. */
export const FormPlaceholder: Placeholder = () =>
  box(40 + 40 * shownFormFields(topicFields.value).length)

/** The height of an interview is unknown, but most are higher than the screen. */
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

export const FooterPlaceholder: FunctionalComponent<{ hasButtons: boolean; hasLogo: boolean }> = ({
  hasButtons,
  hasLogo,
}) => [
  hasButtons && box(44, { marginTop: '20px' }),
  hasLogo && box(26, { marginTop: '32px', marginBottom: '32px' }),
]
FooterPlaceholder.props = ['hasButtons', 'hasLogo']
