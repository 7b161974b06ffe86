import { host } from '#host'
import { confirmDialog, moderatorStyle } from '../../../components/overlays/confirmDialog'
import type { ResponseEnvelope } from '../../../core/requests'
import { showOperationError } from '../../../core/requests/failureToasts'
import { showWait } from '../../../core/requests/showWait'
import { text } from '../../../locales'

interface Moderation {
  question: string
  request: () => Promise<ResponseEnvelope<unknown>>
  /** The change on the page, once the service has agreed. */
  apply: () => unknown
  /** Milliseconds that the success stays in sight. */
  toastTime?: number
}

export async function moderate({ question, request, apply, toastTime }: Moderation): Promise<void> {
  if (!(await confirmDialog({ ...moderatorStyle, message: question }))) return
  const answer = await showWait(request())
  if (answer.status !== '0') {
    showOperationError(answer)
    return
  }
  host.showToastMessage({ message: text('detail.operationSucceeded'), time: toastTime })
  await apply()
}
