import { toSandbox } from './addresses'
import { refusal } from './calls'

interface FetchOptions {
  method?: string
  timeout?: number
  headers?: Record<string, string>
  body?: string
}

interface HostResponse {
  status: number
  header: Record<string, string>
  /** The parsed body, or its text if it isn't JSON. */
  data: unknown
  text(): string
}

const noNetwork = '6604029'

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

export async function request(address: string, init: RequestInit, timeout = 15000) {
  const control = new AbortController()
  let hasTimedOut = false
  const timer = setTimeout(() => {
    hasTimedOut = true
    control.abort()
  }, timeout || 15000)
  try {
    const response = await fetch(toSandbox(address), { ...init, signal: control.signal })
    const body = await response.blob()
    return { response, body }
  } catch {
    throw refusal(hasTimedOut ? 'request timeout' : 'network unavailable', noNetwork)
  } finally {
    clearTimeout(timer)
  }
}

/** Replaces `Blob.text`, which the oldest supported browsers don't have. */
export const textOf = (body: Blob): Promise<string> => new Response(body).text()

/** Simulates the app's own `fetch`. It rejects with the body if the HTTP status is an error. */
export async function hostFetch(
  address: string,
  options: FetchOptions = {},
): Promise<HostResponse> {
  const { method = 'get', headers, body, timeout } = options
  const init = { method: method.toUpperCase(), headers, body: body || undefined }
  const { response, body: answer } = await request(address, init, timeout)
  const text = await textOf(answer)
  if (!response.ok) {
    throw text || refusal(`HTTP ${response.status}`, String(response.status))
  }
  return {
    status: response.status,
    header: Object.fromEntries(response.headers.entries()),
    data: parse(text),
    text: () => text,
  }
}
