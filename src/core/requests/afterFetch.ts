/*
 * Brings the raw answer of a request into the form of a `ResponseEnvelope` and logs the outcome.
 * `afterFetch` gets the answer together with the `Sending` record of its request. Files go back to
 * the caller untouched; everything else passes through `toEnvelope`, loses its nulls unless the
 * request keeps them, and is then logged.
 */
import { host } from '#host'
import { StatusCode } from '../env'
import { hostLog } from '../host/hostLog'
import { perfMarkEnd } from '../page/perf'
import { isApp } from '../page/userAgent'
import { roundTo } from '../text/numbers'
import { readBlobJson } from './blobJson'
import { dropNulls } from './dropNulls'
import type { RequestOptions, ResponseEnvelope } from './types'

export interface Sending {
  tag: 'pexa' | 'web' | 'qz'
  fetchId: string
  options: RequestOptions & { method: string }
  start: number
}

const NO_LOGIN_CODES: unknown[] = ['1000', '6604020']

/**
 * Changes a record in place. Its own `status` wins over `errorCode`, except that a login code
 * replaces any status; the codes match only as text. Arrays, plain values and null become `data`
 * under the empty status, with null turned into undefined.
 */
function toEnvelope(answer: unknown): ResponseEnvelope {
  const isRecord = typeof answer === 'object' && answer !== null && !Array.isArray(answer)
  if (!isRecord) return { status: '', data: answer ?? undefined }
  const envelope = answer as ResponseEnvelope
  const { errorCode } = envelope
  envelope.status ??= errorCode === undefined ? '' : String(errorCode)
  if (NO_LOGIN_CODES.includes(errorCode)) envelope.status = StatusCode.NO_LOGIN
  return envelope
}

/** Support staff can read this log: leave out bodies and queries, which can identify a user. */
function logFetchResult(sending: Sending, envelope: ResponseEnvelope, time: number): void {
  const { tag, fetchId, options } = sending
  const { status, message } = envelope
  const entry = {
    id: fetchId,
    url: options.url.split('?')[0],
    method: options.method,
    time,
    status,
  }
  if (String(status) === '0') hostLog.info(`${tag}.fetch-after-success`, entry)
  else hostLog.error(`${tag}.fetch-after-error`, { ...entry, message })
}

const isFile = (answer: unknown) => answer instanceof Blob || answer instanceof ArrayBuffer

/** All requests of a disabled user are rejected, but the sign-out page must open only once. */
let hasRequestedLogout = false

/** Logs a response. Converts it to one form, as native apps and browsers return different ones. */
export async function afterFetch(answer: unknown, sending: Sending): Promise<ResponseEnvelope> {
  const { tag, fetchId, options, start } = sending
  const time = roundTo(performance.now() - start)
  perfMarkEnd(options.url)

  if (isFile(answer)) {
    const json = answer instanceof Blob && (await readBlobJson(answer))
    // Affects only the log: a blob with the JSON {"message":"denied"} is logged as an error, yet
    // the caller still receives the blob. Blobs that aren't JSON give null and count as success,
    // and so does an ArrayBuffer, which isn't parsed.
    const isRejection = json && (json as { message?: unknown }).message !== 'success'
    logFetchResult(sending, isRejection ? toEnvelope(json) : { status: '0' }, time)
    return answer as unknown as ResponseEnvelope // cast: the caller requested a file
  }

  const envelope = toEnvelope(answer)
  if (!options.keepsNulls) dropNulls(envelope.data)
  logFetchResult(sending, envelope, time)
  const { url, method, params, data } = options
  host.consoleLog(`${tag}.fetch`, { url, method, params, data, fetchId, time, answer: envelope })

  if (envelope.status === StatusCode.USER_DISABLE && isApp()) {
    host.showToastMessage({ message: envelope.message || '获取数据失败' })
    if (!hasRequestedLogout) host.requestLogout(StatusCode.USER_DISABLE)
    // Nothing here resets this, so later rejections show the message again but don't request
    // another sign-out.
    hasRequestedLogout = true
  }
  return envelope
}
