import { sendRequest } from '#sendRequest'
import { StatusCode } from '../env'
import { appendQuery } from '../page/url'
import { networkAvailable } from '../state/network'
import type { DownloadedFile, RequestOptions, ResponseEnvelope } from './types'

export { toProxyApiUrl, toProxyDownloadUrl, toProxyImageUrl, toProxyUrl } from './proxyUrl'
export type { DownloadedFile, RequestOptions, ResponseEnvelope } from './types'

type FileRequest = RequestOptions & { config: { responseType: 'blob' } }

/** Never rejects: a failure is an answer whose status names it. */
interface Verb {
  /** A refused download may come as an envelope. */
  (options: FileRequest): Promise<DownloadedFile | ResponseEnvelope>
  <T = unknown>(options: RequestOptions): Promise<ResponseEnvelope<T>>
}

const verb = (method: string) =>
  (async (options: RequestOptions) =>
    options.url ? sendRequest({ ...options, method }) : { status: '' }) as Verb

const get = verb('get')
const ONE_BAD_MOMENT = 1000

/** Time-outs and refusals are answers; what a stumbling server says ("500", "502") is none. */
const isLost = ({ status }: Partial<ResponseEnvelope> = {}) =>
  status === '' || status === StatusCode.NO_NETWORK || /^5\d\d$/.test(String(status))

/** Questions lost twice in a row: whoever still asks them has a rhythm of their own. */
const lostTwice = new Set<string>()

/**
 * Asked twice, a question does no harm: no part of a page is missing because one answer was lost. A
 * service that is down gets no second one for each that follows.
 */
export const getRequest = (async (options: RequestOptions) => {
  const question = appendQuery(options.url, options.params)
  const start = performance.now()
  const answer = await get(options)
  if (!isLost(answer)) lostTwice.delete(question)
  const isOffline = !networkAvailable.value || performance.now() - start > 3 * ONE_BAD_MOMENT
  if (!options.url || !isLost(answer) || isOffline || lostTwice.has(question)) return answer
  await new Promise((resolve) => window.setTimeout(resolve, ONE_BAD_MOMENT))
  const second = await get(options)
  if (isLost(second)) lostTwice.add(question)
  return second
}) as Verb
export const postRequest = verb('post')
export const putRequest = verb('put')
export const deleteRequest = verb('delete')
