import { sendRequest } from '#sendRequest'
import { StatusCode } from '../env'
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

/**
 * Asked twice, a question does no harm: no part of a page is missing because one answer was lost.
 * Time-outs and refusals are answers.
 */
export const getRequest = (async (options: RequestOptions) => {
  const start = Date.now()
  const answer = await get(options)
  const isLost = answer && (answer.status === '' || answer.status === StatusCode.NO_NETWORK)
  const isOffline = !networkAvailable.value || Date.now() - start > 3 * ONE_BAD_MOMENT
  if (!options.url || !isLost || isOffline) return answer
  await new Promise((resolve) => window.setTimeout(resolve, ONE_BAD_MOMENT))
  return get(options)
}) as Verb
export const postRequest = verb('post')
export const putRequest = verb('put')
export const deleteRequest = verb('delete')
