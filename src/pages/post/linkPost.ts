import { navigateTo } from '../../core/navigation'
import { redirectAddress, topic, topicFields } from '../../core/post'

/** Nothing else in a link post says where it leads, so its whole text does. */
export function openLinkPost(): void {
  const link = topicFields.value.find(({ fieldType }) => fieldType === 'SPECIAL_URL')
  if (!link || !topic.value) return
  const isAddress = /^https?:/.test(link.fieldValue ?? '')
  void navigateTo({ url: isAddress ? link.fieldValue : redirectAddress(topic.value.uuid) })
}
