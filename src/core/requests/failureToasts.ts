/*
 * Chooses the toast for a failed request. A request counts as offline if the app knows that the
 * network is missing or if the status says so.
 */
import { host } from '#host'
import { text } from '../../locales'
import { StatusCode } from '../env'
import { networkAvailable } from '../state/network'
import type { ResponseEnvelope } from '.'

type Failure = Pick<ResponseEnvelope, 'status' | 'message'>

export const isOffline = ({ status }: Pick<Failure, 'status'>): boolean =>
  !networkAvailable.value || status === StatusCode.NO_NETWORK

export function toastIfOffline(answer: Failure): boolean {
  const isFailedByNetwork = isOffline(answer)
  if (isFailedByNetwork) host.showToastMessage({ message: text('common.networkErrorTip') })
  return isFailedByNetwork
}

/**
 * While the network is available, the service's message comes first, even if the status reports a
 * missing network. Without either, nothing is shown.
 */
export function showResponseError(answer: Failure): void {
  if (networkAvailable.value && answer.message) host.showToastMessage({ message: answer.message })
  else toastIfOffline(answer)
}

/** For actions of the user: always shows a message. */
export function showOperationError(answer: Failure): void {
  if (!networkAvailable.value) toastIfOffline(answer)
  else host.showToastMessage({ message: answer.message || text('detail.operationFail') })
}
