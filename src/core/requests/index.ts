import { sendRequest } from '#sendRequest'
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

export const getRequest = verb('get')
export const postRequest = verb('post')
export const putRequest = verb('put')
export const deleteRequest = verb('delete')
