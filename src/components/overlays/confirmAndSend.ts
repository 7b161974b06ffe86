import { host } from '#host'
import type { ResponseEnvelope } from '../../core/requests'
import { confirmChange } from '../../core/requests/confirmChange'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { text } from '../../locales'
import { confirmDialog } from './confirmDialog'
import type { ConfirmOptions } from './confirmOptions'

export interface ConfirmedRequest<R, T> {
  question: ConfirmOptions
  send: () => Promise<ResponseEnvelope<R>>
  /** Loads the item if `send` gets no response. `isChanged` then checks whether it was changed. */
  reload: () => Promise<ResponseEnvelope<T>>
  isChanged: (item: T) => boolean
  isDone?: (response: ResponseEnvelope<R>) => boolean
  /** How many milliseconds the success message is shown. */
  toastTime?: number
}

/**
 * Resolves with undefined after a failure or the back key. After a tap on "cancel" it never
 * resolves, so the code after the call does not run.
 */
export async function confirmAndSend<R, T>({
  question,
  send,
  reload,
  isChanged,
  isDone = ({ status }) => status === '0',
  toastTime,
}: ConfirmedRequest<R, T>): Promise<ResponseEnvelope<R> | undefined> {
  if (!(await confirmDialog(question))) return undefined
  const response = await withLoadingSign(confirmChange(send(), reload, isChanged))
  if (isDone(response)) {
    host.showToastMessage({ message: text('detail.operationSucceeded'), time: toastTime })
    return response
  }
  // An incomplete response may contain the message "success": don't show it as the error.
  showOperationError(response.status === '0' ? { ...response, message: '' } : response)
  return undefined
}
