import { StatusCode } from '../env'
import { toMillis } from '../text/dates'
import type { ResponseEnvelope } from '.'

/** Hosts tell a missing network and silence by the same number, and apart by their words. */
export function isTimeout({ status, errorCode, errorMessage }: ResponseEnvelope): boolean {
  if (status === StatusCode.TIMEOUT) return true
  const isSilence = !errorMessage || /timeout/i.test(errorMessage)
  return String(errorCode) === StatusCode.NO_NETWORK && isSilence
}

/** Nobody answered; the request may have arrived all the same. */
export const isUnheard = (answer: ResponseEnvelope): boolean =>
  isTimeout(answer) || !answer.status || answer.status === StatusCode.NO_NETWORK

/** Whether a change was made. Where nobody answered, a look at the service tells. */
export async function wasDone<T>(
  answer: ResponseEnvelope,
  look: () => Promise<ResponseEnvelope<T>>,
  shows: (found: T) => boolean,
): Promise<boolean> {
  if (!isUnheard(answer)) return answer.status === '0'
  const { status, data } = await look()
  return status === '0' && Boolean(data) && shows(data as T)
}

/** Clocks of phones and services differ a little. */
const TOLERANCE = 60_000

/** Whether what the service has since `time` can be what went out at `sentAt`. */
export const isSince = (sentAt: number, time: unknown): boolean =>
  toMillis(time) > sentAt - TOLERANCE
