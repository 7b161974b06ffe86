import { host } from '#host'
import { text } from '../../locales'
import { StatusCode } from '../env'
import { networkAvailable } from '../state/network'
import type { ResponseEnvelope } from '.'

type Failure = Pick<ResponseEnvelope, 'status' | 'message'>

/** Answers whether the missing network was the reason, and says so. */
export function toastIfOffline({ status }: Failure): boolean {
  const isOffline = !networkAvailable.value || status === StatusCode.NO_NETWORK
  if (isOffline) host.showToastMessage({ message: text('common.networkErrorTip') })
  return isOffline
}

/** The server's own words, where it has some; a request that never got there has none. */
export function showResponseError(answer: Failure): void {
  if (networkAvailable.value && answer.message) host.showToastMessage({ message: answer.message })
  else toastIfOffline(answer)
}

/** For what the reader asked for: there is always an answer to it. */
export function showOperationError(answer: Failure): void {
  if (!networkAvailable.value) toastIfOffline(answer)
  else host.showToastMessage({ message: answer.message || text('detail.operationFail') })
}
