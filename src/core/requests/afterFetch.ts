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

/** Host codes for a user who is not signed in. */
const NO_LOGIN_CODES: unknown[] = ['1000', '6604020']

/** Whatever came back becomes a record with a status; files stay as they are. */
function toEnvelope(answer: unknown): ResponseEnvelope {
  const isRecord = typeof answer === 'object' && answer !== null && !Array.isArray(answer)
  if (!isRecord) return { status: '', data: answer ?? undefined }
  const envelope = answer as ResponseEnvelope
  const { errorCode } = envelope
  envelope.status ??= errorCode === undefined ? '' : String(errorCode)
  if (NO_LOGIN_CODES.includes(errorCode)) envelope.status = StatusCode.NO_LOGIN
  return envelope
}

/** The host's log gets neither bodies nor queries: both may tell who somebody is. */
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

/** The app opens a page for it: one is enough, though every request is refused. */
let asksForLogout = false

/** What every answer goes through, whichever way it came. */
export async function afterFetch(answer: unknown, sending: Sending): Promise<ResponseEnvelope> {
  const { tag, fetchId, options, start } = sending
  const time = roundTo(performance.now() - start)
  perfMarkEnd(options.url)

  if (isFile(answer)) {
    const inside = answer instanceof Blob && (await readBlobJson(answer))
    const isRefusal = inside && (inside as { message?: unknown }).message !== 'success'
    logFetchResult(sending, isRefusal ? toEnvelope(inside) : { status: '0' }, time)
    return answer as unknown as ResponseEnvelope // the caller asked for a file
  }

  const envelope = toEnvelope(answer)
  if (!options.keepsNulls) dropNulls(envelope.data)
  logFetchResult(sending, envelope, time)
  const { url, method, params, data } = options
  host.consoleLog(`${tag}.fetch`, { url, method, params, data, fetchId, time, answer: envelope })

  if (envelope.status === StatusCode.USER_DISABLE && isApp()) {
    host.showToastMessage({ message: envelope.message || '获取数据失败' })
    if (!asksForLogout) host.requestLogout(StatusCode.USER_DISABLE)
    asksForLogout = true
  }
  return envelope
}
