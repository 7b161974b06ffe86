import { StatusCode } from '../env'
import { toMillis } from '../text/dates'
import type { ResponseEnvelope } from '.'

/** Native apps report timeouts and a missing network with the same code, but different messages. */
export function isTimeout({ status, errorCode, errorMessage }: ResponseEnvelope): boolean {
  if (status === StatusCode.TIMEOUT) return true
  const saysTimeout = !errorMessage || /timeout/i.test(errorMessage)
  return String(errorCode) === StatusCode.NO_NETWORK && saysTimeout
}

/** Errors of a gateway that got no response from the service. Some gateways send them as JSON. */
const isGatewayError = ({ status }: ResponseEnvelope): boolean => /^50[234]$/.test(String(status))

/** True if no response came. The service may have processed the request all the same. */
export const isUnanswered = (answer: ResponseEnvelope): boolean =>
  isTimeout(answer) ||
  isGatewayError(answer) ||
  !answer.status ||
  answer.status === StatusCode.NO_NETWORK

/**
 * Resolves with the response to `change`. If none came, `reload` requests the current data, and the
 * change counts as successful if `isChanged` finds it there.
 */
export async function confirmChange<A, T>(
  change: Promise<ResponseEnvelope<A>>,
  reload: () => Promise<ResponseEnvelope<T>>,
  isChanged: (current: T) => boolean,
): Promise<ResponseEnvelope<A>> {
  const answer = await change
  if (!isUnanswered(answer)) return answer
  const { status, data } = await reload()
  return status === '0' && data && isChanged(data) ? { status } : answer
}

/** Milliseconds. The clocks of the services differ slightly. */
const TOLERANCE = 60_000

/** Both times must come from the services' clock, because the phone's own may be wrong. */
export const isCreatedSince = (sentAt: number, time: unknown): boolean =>
  toMillis(time) > sentAt - TOLERANCE
