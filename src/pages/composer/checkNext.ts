import { host } from '#host'
import type { Composer } from './composer'
import { checkFields, getFieldViews } from './fieldViews'
import { hasAllFields } from './widgets'

/**
 * Whether the post may be published, and what is in the way. A text that is too long leaves the
 * button bright; only the message holds it up.
 */
export function checkNext(composer: Composer): { canNext: boolean; message: string } {
  const { refusal } = composer
  const messages = { toast: refusal, toast_2: '' }
  const canNext = checkFields(composer, messages) && hasAllFields(composer) && !refusal
  return { canNext, message: messages.toast || messages.toast_2 }
}

/** The same for a user who wants to go on, and is told what is missing. */
export function checkAloud(composer: Composer): boolean {
  const { canNext, message } = checkNext(composer)
  host.logInfo('checkNext', { canNext, message })
  for (const view of getFieldViews(composer)) view.checkError?.()
  if (message) host.showToastMessage({ message })
  return canNext && !message
}
