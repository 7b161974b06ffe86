import { StatusCode } from '../env'
import { toServiceTime } from '../state/serviceClock'
import { toMillis } from '../text/dates'
import type { ResponseEnvelope } from '.'

/** Hosts tell a missing network and silence by the same number, and apart by their words. */
export function isTimeout({ status, errorCode, errorMessage }: ResponseEnvelope): boolean {
  if (status === StatusCode.TIMEOUT) return true
  const isSilence = !errorMessage || /timeout/i.test(errorMessage)
  return String(errorCode) === StatusCode.NO_NETWORK && isSilence
}

/** Nobody answered; the request may have arrived all the same. */
export const isUnanswered = (answer: ResponseEnvelope): boolean =>
  isTimeout(answer) || !answer.status || answer.status === StatusCode.NO_NETWORK

/** The answer to a change. Where nobody gave one, a look at the service may show that it was made. */
export async function confirmChange<A, T>(
  change: Promise<ResponseEnvelope<A>>,
  look: () => Promise<ResponseEnvelope<T>>,
  shows: (found: T) => boolean,
): Promise<ResponseEnvelope<A>> {
  const answer = await change
  if (!isUnanswered(answer)) return answer
  const { status, data } = await look()
  return status === '0' && data && shows(data) ? { status } : answer
}

/** The clocks of the services differ a little. */
const TOLERANCE = 60_000

/**
 * Whether what the service has since `time` can be what was sent at `sentAt`, a time of the phone's
 * own clock.
 */
export const isCreatedSince = (sentAt: number, time: unknown): boolean =>
  toMillis(time) > toServiceTime(sentAt) - TOLERANCE
