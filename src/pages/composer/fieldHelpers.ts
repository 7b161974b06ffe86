import { publishApi } from '../../core/api/publishApi'
import { isIOS } from '../../core/page/userAgent'
import type { Id, TemplateField } from '../../core/records'
import { toProxyDownloadUrl } from '../../core/requests'
import type { Composer } from './composer'
import type { CheckMessages } from './types'

export const hasText = (text: unknown): boolean => String(text ?? '').trim() !== ''

/** Keeps an earlier message. Always returns false, so that a failed check can return this call. */
export function addMessage(
  messages: CheckMessages,
  message: string,
  slot: keyof CheckMessages = 'toast',
): false {
  messages[slot] ||= message
  return false
}

/**
 * Returns false if a required text is missing, which dims the "next" button. A text that is too
 * long only adds a message, which prevents publishing as well.
 */
export function checkTextField(
  messages: CheckMessages,
  value: unknown,
  { required, fieldName, fieldType, maxLength }: TemplateField,
  message = `${fieldName}不能为空`,
): boolean {
  const { length } = String(value ?? '').trim()
  if (required === 1 && !length) return addMessage(messages, message)
  if (maxLength && length > maxLength && fieldType !== 'PROMISE') {
    addMessage(messages, `${fieldName}最多输入${maxLength}字 `, 'toast_2')
  }
  return true
}

const getUploadSectionId = (composer: Composer): Id => {
  const { postScope, groupSectInfoData, currentSection } = composer
  const circleSection = postScope === 'group' ? groupSectInfoData.id : ''
  return circleSection || currentSection.id || ''
}

export function getUploadUrl(composer: Composer, kind: 'IMAGE' | 'FILE' = 'IMAGE'): string {
  const id = getUploadSectionId(composer)
  if (!id) return ''
  const { getPostImgUpload, getPostAttachUpload } = publishApi
  return toProxyDownloadUrl(kind === 'IMAGE' ? getPostImgUpload(id) : getPostAttachUpload(id))
}

let scrollTimer = 0

/**
 * Hides the toolbar of the main text. On iPhones, whose keyboard covers a part of the page, also
 * scrolls the input into view.
 */
export function onFieldFocus(composer: Composer, event?: FocusEvent): void {
  composer.optionBarVisible = false
  const { target } = event ?? {}
  if (!isIOS() || !(target instanceof Element)) return
  window.clearTimeout(scrollTimer)
  scrollTimer = window.setTimeout(() => {
    target.scrollIntoView({ behavior: 'smooth', block: 'center' })
  }, 200)
}
