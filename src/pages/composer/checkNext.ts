import { host } from '#host'
import type { Composer } from './composer'
import { checkFields, getFieldViews } from './fieldViews'
import { hasAllFields } from './widgets'

/**
 * The "next" button is dimmed if `canNext` is false. Publishing also needs an empty `message`: some
 * fields report a text that is too long only there.
 */
export function checkNext(composer: Composer): { canNext: boolean; message: string } {
  const { refusal } = composer
  const messages = { toast: refusal, toast_2: '' }
  const canNext = checkFields(composer, messages) && hasAllFields(composer) && !refusal
  return { canNext, message: messages.toast || messages.toast_2 }
}

export function checkAndShowErrors(composer: Composer): boolean {
  const { canNext, message } = checkNext(composer)
  host.logInfo('checkNext', { canNext, message })
  for (const view of getFieldViews(composer)) view.checkError?.()
  if (message) host.showToastMessage({ message })
  return canNext && !message
}
