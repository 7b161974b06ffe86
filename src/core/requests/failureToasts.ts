import { host } from '#host'
import { text } from '../../locales'
import { StatusCode } from '../env'
import { networkAvailable } from '../state/network'
import type { ResponseEnvelope } from '.'

type Failure = Pick<ResponseEnvelope, 'status' | 'message'>

/** Whether the missing network was the reason. */
export const isOffline = ({ status }: Pick<Failure, 'status'>): boolean =>
  !networkAvailable.value || status === StatusCode.NO_NETWORK

/** Says so, too. */
export function toastIfOffline(answer: Failure): boolean {
  const isLost = isOffline(answer)
  if (isLost) host.showToastMessage({ message: text('common.networkErrorTip') })
  return isLost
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
