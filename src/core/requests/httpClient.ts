/*
 * Sends one request with the browser's `fetch` and turns every outcome into an `HttpAnswer`.
 * `sendOnce` builds the address and the options, then reads the body in the form the caller asked
 * for. An HTTP error such as 502 is an answer with that status. A failure before the body is
 * complete gives status 0 and a reason.
 */
import type { HeaderRecord } from '../host/commonHeaders'
import { updateServiceClock } from '../state/serviceClock'

export interface HttpRequest {
  url: string
  method: string
  params?: object
  data?: unknown
  headers: HeaderRecord
  timeout: number
  responseType?: 'blob' | 'arraybuffer'
}

export interface HttpAnswer {
  /** The HTTP status, or 0 if no complete response arrived. */
  httpStatus: number
  failure?: 'timeout' | 'network'
  /** The parsed JSON, the text if it is not JSON, or the requested file. Undefined if empty. */
  body?: unknown
}

/**
 * Skips undefined and null values, but keeps empty strings. For example, "/a?x=1" with { b: "c d",
 * e: null } becomes "/a?x=1&b=c%20d".
 */
function addParams(url: string, params: object = {}): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&')
  return query ? url + (url.includes('?') ? '&' : '?') + query : url
}

export const parseJson = (text: string): unknown => {
  try {
    return JSON.parse(text)
  } catch {
    return text || undefined
  }
}

async function readBody(response: Response, type: HttpRequest['responseType']): Promise<unknown> {
  if (type === 'arraybuffer') return response.arrayBuffer()
  if (type !== 'blob') return parseJson(await response.text())
  const file = await response.blob()
  // A header such as `attachment; filename="a.pdf"` gives the file the name "a.pdf". Without
  // "filename=", the file has no `fileName`.
  const [, name] = (response.headers.get('content-disposition') ?? '').split('filename=')
  return name === undefined ? file : Object.assign(file, { fileName: name.replace(/"/g, '') })
}

/**
 * Strings pass through unchanged, so data that `httpRequest` has already serialised isn't encoded
 * twice.
 */
export const toBody = (data: unknown): string | FormData | Blob =>
  typeof data === 'string' || data instanceof FormData || data instanceof Blob
    ? data
    : JSON.stringify(data ?? {})

function toRequestInit(request: HttpRequest): RequestInit {
  const { data, method } = request
  const headers = new Headers()
  for (const name of Object.keys(request.headers)) {
    const value = request.headers[name]
    // Without this check, a missing value would be sent as the text "null" or "undefined".
    if (value !== undefined && value !== null) headers.set(name, String(value))
  }
  // The browser must set this header itself: it contains the boundary between the form's parts.
  if (data instanceof FormData) headers.delete('Content-Type')
  // `fetch` rejects a GET request that has a body. The method must be in lower case to be
  // recognised here.
  const body = method === 'get' ? undefined : toBody(data)
  return { method: method.toUpperCase(), credentials: 'include', headers, body }
}

/** Sends a request through the browser, without retries. Never rejects. */
export async function sendOnce(request: HttpRequest): Promise<HttpAnswer> {
  const abort = new AbortController()
  // Runs until the body has been read, so a response that stalls halfway also ends as a timeout.
  const timer = window.setTimeout(() => abort.abort(), request.timeout)
  try {
    const init = { ...toRequestInit(request), signal: abort.signal }
    const response = await fetch(addParams(request.url, request.params), init)
    updateServiceClock(response.headers.get('date'))
    const body = await readBody(response, request.responseType)
    return { httpStatus: response.status, body }
  } catch {
    return { httpStatus: 0, failure: abort.signal.aborted ? 'timeout' : 'network' }
  } finally {
    window.clearTimeout(timer)
  }
}
