import { host } from '#host'
import { confirmDialog, moderatorStyle } from '../../../components/overlays/confirmDialog'
import type { ResponseEnvelope } from '../../../core/requests'
import { showOperationError } from '../../../core/requests/failureToasts'
import { showWait } from '../../../core/requests/showWait'
import { makeSure } from '../../../core/requests/unheard'
import { text } from '../../../locales'

interface Moderation<T> {
  question: string
  request: () => Promise<ResponseEnvelope<unknown>>
  /** What it is about, as the service has it; `isSeen` tells the change when its answer got lost. */
  look: () => Promise<ResponseEnvelope<T>>
  isSeen: (found: T) => boolean
  /** The change on the page, once the service has agreed. */
  apply: () => unknown
  /** Milliseconds that the success stays in sight. */
  toastTime?: number
}

export async function moderate<T>(moderation: Moderation<T>): Promise<void> {
  const { question, request, look, isSeen, apply, toastTime } = moderation
  if (!(await confirmDialog({ ...moderatorStyle, message: question }))) return
  const answer = await showWait(makeSure(request(), look, isSeen))
  if (answer.status !== '0') {
    showOperationError(answer)
    return
  }
  host.showToastMessage({ message: text('detail.operationSucceeded'), time: toastTime })
  await apply()
}
