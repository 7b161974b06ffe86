import { StatusCode } from '../env'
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
