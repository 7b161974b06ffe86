import { readBlobJson } from './blobJson'
import {
  buildAuthHeaders,
  getCsrfToken,
  refreshCsrfToken,
  tokenKindOf,
  waitForRefresh,
} from './csrfTokens'
import { type HttpAnswer, type HttpRequest, sendOnce, toBody } from './httpClient'

const MAX_TRIES = 3
const STALE_TOKEN = '47004'

type Intercepted = Window & { HttpResponseIntercept?: (status: string) => void }

/** Other scripts can set `HttpResponseIntercept` to be notified if a service refuses the user. */
function checkResponseIntercept(body: unknown): void {
  if ((body as { status?: unknown } | undefined)?.status !== '55999') return
  const { HttpResponseIntercept } = window as Intercepted
  if (typeof HttpResponseIntercept === 'function') HttpResponseIntercept('55999')
}

/**
 * Services report a rejected download as a JSON file. Parses it, except after a GET request, whose
 * caller gets the file itself.
 */
async function readDownloadError(answer: HttpAnswer, method: string): Promise<HttpAnswer> {
  if (method === 'get' || !(answer.body instanceof Blob)) return answer
  const json = await readBlobJson(answer.body)
  return typeof json === 'object' && json !== null ? { ...answer, body: json } : answer
}

const hasStaleToken = ({ httpStatus, body }: HttpAnswer) =>
  httpStatus === 412 || (body as { status?: unknown } | undefined)?.status === STALE_TOKEN

export async function httpRequest(request: HttpRequest): Promise<HttpAnswer> {
  const kind = tokenKindOf(request.url)
  // Serialise it now: the caller may change the data while this waits for a token.
  const data = toBody(request.data)
  for (let tries = 1; ; tries++) {
    await waitForRefresh(kind)
    const token = getCsrfToken(kind)
    const headers = buildAuthHeaders(request.headers, kind)
    const answer = await readDownloadError(
      await sendOnce({ ...request, data, headers }),
      request.method,
    )
    checkResponseIntercept(answer.body)
    if (!hasStaleToken(answer) || tries === MAX_TRIES) return answer
    // Another request may have renewed the token in the meantime.
    if (token === getCsrfToken(kind)) await refreshCsrfToken(kind, request.timeout)
  }
}
