import { host } from '#host'
import type { Composer } from './composer'
import { checkFields, getFieldViews } from './fieldViews'
import { getShownFields } from './widgets'

/**
 * Whether the post may be published. `doNext`: the user wants to go on, so say what is in the way.
 * A text that is too long leaves the button bright; only the message holds it up.
 */
export function checkNext(composer: Composer, doNext = false): boolean {
  const messages = { toast: '', toast_2: '' }
  // Fields that still load would be missing in the post.
  const isComplete = getShownFields(composer).every(({ key }) => composer.fieldViews.has(key))
  composer.canNext = checkFields(composer, messages) && isComplete
  const message = messages.toast || messages.toast_2
  if (doNext) {
    host.logInfo('checkNext', { canNext: composer.canNext, message })
    for (const view of getFieldViews(composer)) view.checkError?.()
    if (message) host.showToastMessage({ message })
  }
  return composer.canNext && !message
}
