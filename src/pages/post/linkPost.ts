import { navigateTo } from '../../core/navigation'
import { redirectAddress, topic, topicFields } from '../../core/post'

/** The text of a link post contains no visible link: a tap anywhere on it opens the target. */
export function openLinkPost(): void {
  const link = topicFields.value.find(({ fieldType }) => fieldType === 'SPECIAL_URL')
  if (!link || !topic.value) return
  const isAddress = /^https?:/.test(link.fieldValue ?? '')
  void navigateTo({ url: isAddress ? link.fieldValue : redirectAddress(topic.value.uuid) })
}
