import { sendRequest } from '#sendRequest'
import { StatusCode } from '../env'
import { appendQuery } from '../page/url'
import { REQUEST_DELAY } from '../retry/retryDelays'
import { networkAvailable, onNetworkBack } from '../state/network'
import type { DownloadedFile, RequestOptions, ResponseEnvelope } from './types'

export { toProxyApiUrl, toProxyDownloadUrl, toProxyImageUrl, toProxyUrl } from './proxyUrl'
export type { DownloadedFile, RequestOptions, ResponseEnvelope } from './types'

type FileRequest = RequestOptions & { config: { responseType: 'blob' } }

/** Never rejects: after a failure, the `status` is not "0". */
interface Verb {
  /** After a failure: a `ResponseEnvelope`, or a file that contains the service's error message. */
  (options: FileRequest): Promise<DownloadedFile | ResponseEnvelope>
  <T = unknown>(options: RequestOptions): Promise<ResponseEnvelope<T>>
}

const verb = (method: string) =>
  (async (options: RequestOptions) =>
    options.url ? sendRequest({ ...options, method }) : { status: '' }) as Verb

const get = verb('get')

/** There was no valid response, or a server error such as "502". */
const isRetryable = ({ status }: Partial<ResponseEnvelope> = {}) =>
  status === '' || status === StatusCode.NO_NETWORK || /^5\d\d$/.test(String(status))

/** URLs whose retry has failed too: no more retries until they respond, to spare the server. */
const failedRetries = new Set<string>()
onNetworkBack(() => failedRetries.clear())

/**
 * Retries a failed request once, so that a short network failure leaves no gap in the page. Only
 * GET requests: repeating another one could make a change twice.
 */
export const getRequest = (async (options: RequestOptions) => {
  const url = appendQuery(options.url, options.params)
  const start = performance.now()
  const answer = await get(options)
  if (!isRetryable(answer)) failedRetries.delete(url)
  // A request that fails this late has probably timed out. A retry would take as long again.
  const isOffline = !networkAvailable.value || performance.now() - start > 3 * REQUEST_DELAY
  if (!options.url || !isRetryable(answer) || isOffline || failedRetries.has(url)) return answer
  await new Promise((resolve) => window.setTimeout(resolve, REQUEST_DELAY))
  const second = await get(options)
  if (isRetryable(second)) failedRetries.add(url)
  return second
}) as Verb
export const postRequest = verb('post')
export const putRequest = verb('put')
export const deleteRequest = verb('delete')
