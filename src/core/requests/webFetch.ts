/*
 * Answers a request with a response that was asked for earlier, if `takeEarlyResponse` finds one,
 * and otherwise sends it through `httpRequest`. Either way `afterFetch` makes the final result,
 * using a start time taken before the wait.
 */
import { StatusCode } from '../env'
import { getCommonHeaders } from '../host/commonHeaders'
import { perfMark } from '../page/perf'
import { appendQuery } from '../page/url'
import { requestTimeout } from '../state/app'
import { generateUuid } from '../text/ids'
import { afterFetch } from './afterFetch'
import { takeEarlyResponse } from './earlyResponse'
import type { HttpAnswer } from './httpClient'
import { httpRequest } from './httpRequest'
import { toProxyApiUrl } from './proxyUrl'
import type { RequestOptions, ResponseEnvelope } from './types'

let count = 0

/**
 * Failures other than a timeout get an empty status, which `isUnheard` takes as no answer.
 */
const failure = (answer: HttpAnswer) => ({
  status: answer.failure === 'timeout' ? StatusCode.TIMEOUT : '',
  message: '',
})

export async function webFetch(
  options: RequestOptions & { method: string },
): Promise<ResponseEnvelope> {
  const { url, method, params, data, config = {}, preKey } = options
  const fetchId = `fechId_${++count}_${generateUuid()}`
  const start = performance.now()
  const request = { method, url: appendQuery(url, params), data }
  let answer = await takeEarlyResponse(preKey, request)
  if (answer === undefined) {
    perfMark(url)
    const response = await httpRequest({
      url: toProxyApiUrl(url),
      method,
      params,
      data,
      headers: { ...getCommonHeaders(), ...options.headers },
      timeout: config.timeout || requestTimeout.value,
      responseType: config.responseType,
    })
    // A body wins even after an HTTP error, so the service's own status reaches the caller; null
    // becomes a failure.
    answer = response.body ?? failure(response)
  }
  return afterFetch(answer, { tag: 'web', fetchId, options, start })
}
