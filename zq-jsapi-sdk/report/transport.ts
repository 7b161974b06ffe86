import { callHost, hostCallOptions, isHostRuntime, isXqh5Runtime, isZqRuntime } from '../host'
import { sdkLog } from '../log'

export interface PostOptions {
  method: string
  headers: Record<string, string>
  credentials: RequestCredentials
  keepalive: boolean
  body: string
}

const isFailure = (status: unknown): boolean =>
  status !== undefined && status !== null && (Number(status) < 100 || Number(status) >= 400)

let cleanFetch: typeof fetch | undefined
let hasLooked = false

const isBuiltIn = (work: unknown) => /\[native code\]/.test(Function.prototype.toString.call(work))

function fetchOfHiddenFrame(): typeof fetch | undefined {
  const frame = document.createElement('iframe')
  frame.hidden = true
  try {
    document.head.appendChild(frame)
    return (frame.contentWindow as typeof window | null)?.fetch
  } catch (error) {
    sdkLog.warn(error)
  } finally {
    frame.remove()
  }
}

/** The original `fetch`. The SDK wraps `window.fetch` to report requests, but not its own ones. */
export function findCleanFetch(): typeof fetch | undefined {
  if (hasLooked || typeof window.fetch !== 'function') return cleanFetch
  hasLooked = true
  const found = isBuiltIn(window.fetch) ? window.fetch : (fetchOfHiddenFrame() ?? window.fetch)
  cleanFetch = found.bind(window)
  return cleanFetch
}

let canKeepAlive = true

/** Chrome before 81 throws for `keepalive` with a JSON body: retry without `keepalive`. */
async function sendKeptAlive(send: typeof fetch, url: string, options: PostOptions) {
  try {
    return await send(url, options)
  } catch {
    const response = await send(url, { ...options, keepalive: false })
    canKeepAlive = false
    return response
  }
}

export async function postByFetch(send: typeof fetch, url: string, options: PostOptions) {
  const keepalive = options.keepalive && canKeepAlive
  const response = await (keepalive
    ? sendKeptAlive(send, url, options)
    : send(url, { ...options, keepalive: false }))
  if (isFailure(response.status)) throw response
}

export const postByXhr = (url: string, options: PostOptions): Promise<void> =>
  new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open(options.method, url, true)
    request.withCredentials = options.credentials === 'include'
    for (const name of Object.keys(options.headers))
      request.setRequestHeader(name, options.headers[name])
    request.onloadend = () => {
      if (request.status >= 100 && request.status < 400) resolve()
      else reject(request)
    }
    request.send(options.body)
  })

interface DebugConsole {
  network?: { add?(record: object): void }
}

/**
 * Lists the request in the page's debug console, because the browser's developer tools don't show
 * requests that the surrounding app sends.
 */
function showInConsole(debugConsole: unknown, url: string, body: string): void {
  const panel = (debugConsole ?? (window as { debugConsole?: unknown }).debugConsole) as
    | DebugConsole
    | undefined
  panel?.network?.add?.({
    id: String(Date.now()),
    name: '',
    method: 'XQH5.fetch',
    url,
    status: 200,
    statusText: 'ok',
    cancelState: 0,
    readyState: 0,
    header: {},
    responseType: '',
    requestType: 'custom',
    requestHeader: {},
    responseSize: 0,
    responseSizeText: '',
    startTime: 0,
    startTimeText: '',
    endTime: 0,
    costTime: 0,
    getData: {},
    postData: { data: body },
    actived: false,
    isOwnEntry: false,
  })
}

async function answerText(reply: { data?: unknown; text?: unknown }): Promise<unknown> {
  if (isZqRuntime) return reply.data
  if (isXqh5Runtime && typeof reply.text === 'function') return reply.text()
}

export async function postByHost(url: string, options: PostOptions, debugConsole: unknown) {
  try {
    if (!isHostRuntime) throw new Error('not ostrel')
    const reply = (await callHost('fetch', url, hostCallOptions(options))) ?? {}
    if (isFailure(reply.status) || isFailure(reply.statusCode)) throw reply
    try {
      if ((await answerText(reply)) === 'ok') sdkLog.blue('pexa码上报成功')
      showInConsole(debugConsole, url, options.body)
    } catch (error) {
      sdkLog.error(error)
    }
  } catch (error) {
    sdkLog.warn(`PEXA码上报异常: ${error}`)
    throw error
  }
}
