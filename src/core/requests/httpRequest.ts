import { readBlobJson } from './blobJson'
import {
  buildAuthHeaders,
  getCsrfToken,
  refreshCsrfToken,
  tokenKindOf,
  waitForRefresh,
} from './csrfTokens'
import { type HttpAnswer, type HttpRequest, sendOnce, toBody } from './httpClient'

const MOST_SENDS = 3
const STALE_TOKEN = '47004'

type Intercepted = Window & { HttpResponseIntercept?: (status: string) => void }

/** The page around this one may want to know that its user was refused. */
function checkResponseIntercept(body: unknown): void {
  if ((body as { status?: unknown } | undefined)?.status !== '55999') return
  const { HttpResponseIntercept } = window as Intercepted
  if (typeof HttpResponseIntercept === 'function') HttpResponseIntercept('55999')
}

/** A refused download comes as a file that holds the refusal. */
async function openRefusal(answer: HttpAnswer, method: string): Promise<HttpAnswer> {
  if (method === 'get' || !(answer.body instanceof Blob)) return answer
  const json = await readBlobJson(answer.body)
  return typeof json === 'object' && json !== null ? { ...answer, body: json } : answer
}

const saysStaleToken = ({ httpStatus, body }: HttpAnswer) =>
  httpStatus === 412 || (body as { status?: unknown } | undefined)?.status === STALE_TOKEN

/** Adds the token, and sends again with a new one when the services call it stale. */
export async function httpRequest(request: HttpRequest): Promise<HttpAnswer> {
  const kind = tokenKindOf(request.url)
  // Written out now: the caller may change the record while this waits for a token.
  const data = toBody(request.data)
  for (let sends = 1; ; sends++) {
    await waitForRefresh(kind)
    const token = getCsrfToken(kind)
    const headers = buildAuthHeaders(request.headers, kind)
    const answer = await openRefusal(await sendOnce({ ...request, data, headers }), request.method)
    checkResponseIntercept(answer.body)
    if (!saysStaleToken(answer) || sends === MOST_SENDS) return answer
    // Another request may have brought a new token meanwhile.
    if (token === getCsrfToken(kind)) await refreshCsrfToken(kind, request.timeout)
  }
}
