/*
 * Sends a request through the native app, unless a matching early response is waiting. Both kinds
 * of response take the same path from there: the server's date updates the clock, and the body is
 * read as JSON or text. Failures of either kind are caught and become an answer too. `afterFetch`
 * then turns the answer into the result for the caller.
 */
import { StatusCode } from '../env'
import { getCommonHeaders } from '../host/commonHeaders'
import { hostLog } from '../host/hostLog'
import { type HostResponse, ZQ } from '../host/zq'
import { perfMark } from '../page/perf'
import { appendQuery } from '../page/url'
import { requestTimeout } from '../state/app'
import { updateServiceClock } from '../state/serviceClock'
import { generateUuid } from '../text/ids'
import { afterFetch } from './afterFetch'
import { takeEarlyResponse } from './earlyResponse'
import { parseJson } from './httpClient'
import { toProxyApiUrl } from './proxyUrl'
import type { RequestOptions, ResponseEnvelope } from './types'

let count = 0

/**
 * A native app may reject with an object, JSON text or plain text. Objects are marked as coming
 * from a rejection, and other values are returned as they are.
 */
function readFailure(failure: unknown): unknown {
  const value = typeof failure === 'string' ? parseJson(failure) : failure
  if (typeof value !== 'object' || value === null) return value
  return Object.assign(value, { fromCatch: 'fetcherrorcatch' })
}

/** Milliseconds that the native app gets to report a timeout itself, before this code does. */
const GRACE = 3000

function rejectAfter<T>(answer: Promise<T>, ms: number): Promise<T> {
  return new Promise((resolve, reject) => {
    // Has the same fields as a native app's own failure, so `readFailure` and `afterFetch` need no
    // special case.
    const timeout = { errorCode: StatusCode.NO_NETWORK, errorMessage: 'timeout' }
    const timer = window.setTimeout(() => reject(timeout), ms)
    // If the timeout came first, a late answer has no effect, as a promise settles only once.
    answer.then(resolve, reject).then(() => window.clearTimeout(timer))
  })
}

/** Sends a request through the native app and the company's gateway. */
export async function pexaFetch(
  options: RequestOptions & { method: string },
): Promise<ResponseEnvelope> {
  const { url, method, params, data, config = {}, preKey } = options
  const fetchId = `fechId_${++count}_${generateUuid()}`
  const start = performance.now()
  const headers = { ...getCommonHeaders(), ...options.headers }
  const isJson = String(headers['Content-Type']).includes('application/json')
  let answer: unknown
  try {
    const address = appendQuery(url, params)
    // A function, so that nothing is sent if an early response can be used.
    const send = (): Promise<HostResponse> => {
      perfMark(url)
      hostLog.info('pexa.fetch-before', { url: url.split('?')[0], id: fetchId })
      const timeout = config.timeout || requestTimeout.value
      // The query is already encoded, and `encodeURI` encodes its percent signs again: "%26"
      // becomes "%2526".
      const answer = ZQ!.fetch!(toProxyApiUrl(encodeURI(address)), {
        method,
        timeout,
        headers,
        body: method === 'get' ? undefined : JSON.stringify(data ?? {}),
      })
      return rejectAfter(answer, timeout + GRACE)
    }
    // Inside the `try`, as this rejects if the early request did. The comparison needs the full
    // address with its parameters.
    const early = await takeEarlyResponse(preKey, { method, url: address, data })
    const response = (early as HostResponse | undefined) ?? (await send())
    // Some native apps change header names to lower case.
    updateServiceClock(response?.header?.date ?? response?.header?.Date)
    hostLog.info('pexa.fetch.resHeader.cmssrid', {
      id: fetchId,
      rid: response?.header?.['cmss-rid'],
    })
    // The content type of the request decides this, not that of the response.
    answer = isJson ? response?.data : await response?.text()
  } catch (failure) {
    answer = readFailure(failure)
  }
  return afterFetch(answer, { tag: 'pexa', fetchId, options, start })
}
