import { highResNow } from './clock'
import { type HeaderAccess, headerAccessForArgs } from './headerAccess'
import { hostBridge } from './host'
import { safeCall, sdkLog } from './log'
import { createRequestId } from './text'
import { type AnyFunction, wrapMethod } from './wrap'

export interface RequestHandlerData {
  /** The arguments of the request itself, not a copy. */
  args: unknown[]
  xhr?: XMLHttpRequest
  requestData: { method: string; url: string; URL: URL; Headers: HeaderAccess }
  startTimestamp: number
  startHighResTime?: number
  uniqueId: string
  traceId?: string
  /** Callbacks that run in `xhr.send`, because the page has set all headers only then. */
  beforeSend: (() => void)[]
  /** Missing at the start of a request: handlers are called twice and check this field. */
  endTimestamp?: number
  endHighResTime?: number
  duration?: number
  response?: { status: number; statusText?: string; [member: string]: unknown }
  error?: { name?: string; message?: string; stack?: string }
}

export type RequestHandler = (data: RequestHandlerData) => void

const handlers = new Map<string, RequestHandler[]>()

export const XQH5_TARGETS = [
  'XQH5.fetch',
  'XQH5.fetchFull',
  'XQH5.fetchInternet',
  'XQH5.fetchIntranet',
  'XQH5.fetchRivoApi',
  'XQH5.fetchVPN',
]
export const ZQ_TARGETS = ['ZQ.fetch', 'ZQ.request']

/** Calls `handler` at the start and at the end of each request that goes through `target`. */
export function onInstrumentTarget(target: string, handler: RequestHandler): void {
  const isFirst = !handlers.has(target)
  handlers.set(target, [...(handlers.get(target) ?? []), handler])
  if (isFirst) instrumentTarget(target)
}

const patched = new Set<string>()

export function instrumentTarget(target: string): void {
  if (patched.has(target)) return
  patched.add(target)
  if (target === 'xhr') {
    if (typeof XMLHttpRequest === 'function') patchXhr()
  } else if (typeof window.fetch !== 'function') return
  else if (target === 'fetch') patchFetch()
  else if (XQH5_TARGETS.includes(target) || ZQ_TARGETS.includes(target)) patchHost(target)
}

function notify(target: string, data: RequestHandlerData): void {
  for (const handler of handlers.get(target) ?? []) {
    try {
      handler(data)
    } catch (error) {
      sdkLog.error(error)
    }
  }
}

function begin(
  target: string,
  method: unknown,
  address: unknown,
  rest: { args: unknown[]; Headers: HeaderAccess; xhr?: XMLHttpRequest },
): RequestHandlerData {
  const { Headers, ...data } = rest
  const parsed = new URL(String(address), document.baseURI)
  const record: RequestHandlerData = {
    ...data,
    requestData: {
      method: typeof method === 'string' ? method.toUpperCase() : String(method),
      url: parsed.href,
      URL: parsed,
      Headers,
    },
    startTimestamp: Date.now(),
    startHighResTime: highResNow() || undefined,
    uniqueId: createRequestId(),
    beforeSend: [],
  }
  notify(target, record)
  return record
}

function end(
  target: string,
  data: RequestHandlerData | undefined,
  outcome: Pick<RequestHandlerData, 'response' | 'error'>,
): void {
  if (!data) return
  data.endTimestamp = Date.now()
  data.endHighResTime = highResNow() || undefined
  data.duration =
    data.endHighResTime !== undefined && data.startHighResTime !== undefined
      ? data.endHighResTime - data.startHighResTime
      : data.endTimestamp - data.startTimestamp
  Object.assign(data, outcome)
  notify(target, data)
}

type WatchedXhr = XMLHttpRequest & { __oxm_xhr__?: { requestHeaders: Record<string, string> } }

const xhrHeaders = (xhr: WatchedXhr): HeaderAccess => {
  const recorded = () => xhr.__oxm_xhr__?.requestHeaders ?? {}
  return {
    has: (name) => typeof name === 'string' && name.toLowerCase() in recorded(),
    set: (name, value) => xhr.setRequestHeader(name, value),
    get: (name) => recorded()[name] ?? null,
  }
}

function patchXhr(): void {
  /** The pending request of each XHR object. A page may reuse the object for another request. */
  const running = new WeakMap<XMLHttpRequest, RequestHandlerData>()
  const watched = new WeakMap<XMLHttpRequest, AnyFunction | 'listener'>()

  const finish = (xhr: XMLHttpRequest) => {
    const data = running.get(xhr)
    if (xhr.readyState !== 4 || !data) return
    running.delete(xhr)
    const { status, statusText, responseURL } = xhr
    end('xhr', data, { response: { status, statusText, responseURL } })
  }

  function watch(xhr: XMLHttpRequest): void {
    const known = watched.get(xhr)
    const own = xhr.onreadystatechange as AnyFunction | null
    if (known === 'listener' || (known && known === own)) return
    if (typeof own !== 'function') {
      watched.set(xhr, 'listener')
      xhr.addEventListener('readystatechange', () => finish(xhr))
      return
    }
    // The page's own handler may reopen the object, so finish the current request first.
    const wrapper: AnyFunction = function (...args) {
      finish(xhr)
      return own.apply(this, args)
    }
    watched.set(xhr, wrapper)
    xhr.onreadystatechange = wrapper
  }

  wrapMethod(
    XMLHttpRequest.prototype,
    'open',
    (open) =>
      function (this: WatchedXhr, ...args) {
        running.delete(this)
        if (args.length < 2) return open.apply(this, args)
        try {
          this.__oxm_xhr__ = { requestHeaders: {} }
          watch(this)
        } catch (error) {
          sdkLog.error(error)
        }
        const result = open.apply(this, args)
        try {
          // Only after `open` can handlers set headers.
          const rest = { args, xhr: this, Headers: xhrHeaders(this) }
          running.set(this, begin('xhr', args[0], args[1], rest))
        } catch (error) {
          sdkLog.error(error)
        }
        return result
      },
  )
  wrapMethod(
    XMLHttpRequest.prototype,
    'setRequestHeader',
    (setRequestHeader) =>
      function (this: WatchedXhr, ...args) {
        const recorded = this.__oxm_xhr__?.requestHeaders
        if (recorded && args.length >= 2) {
          const name = String(args[0]).toLowerCase()
          recorded[name] = name in recorded ? `${recorded[name]}, ${args[1]}` : String(args[1])
        }
        return setRequestHeader.apply(this, args)
      },
  )
  wrapMethod(
    XMLHttpRequest.prototype,
    'send',
    (send) =>
      function (this: WatchedXhr, ...args) {
        safeCall(running.get(this)?.beforeSend ?? [], [], '请求头设置失败')
        return send.apply(this, args)
      },
  )
}

function beginFetch(target: string, args: unknown[]): RequestHandlerData | undefined {
  try {
    const [input, options] = args as [unknown, { method?: unknown } | undefined]
    const request = typeof Request === 'function' && input instanceof Request ? input : undefined
    const method = options?.method ?? request?.method ?? 'GET'
    const rest = { args, Headers: headerAccessForArgs(args) }
    return begin(target, method, request?.url ?? input, rest)
  } catch (error) {
    sdkLog.error(error)
  }
}

function patchFetch(): void {
  wrapMethod(window, 'fetch', (send) => (...args) => {
    const data = beginFetch('fetch', args)
    return send.apply(window, args).then(
      (response: Response) => {
        end('fetch', data, { response: response as unknown as RequestHandlerData['response'] })
        return response
      },
      (error: Error) => {
        end('fetch', data, { error })
        throw error
      },
    )
  })
}

/** The surrounding app rejects with a text, which may be JSON with an HTTP status as `code`. */
function hostFailure(reason: unknown): Pick<RequestHandlerData, 'response' | 'error'> {
  const stack = String(reason)
  let answer: { code?: unknown; message?: unknown } | null = null
  try {
    answer = JSON.parse(stack)
  } catch {
    // The reason is plain text, not JSON.
  }
  const code = Number(answer?.code ?? 0)
  const message = String(answer?.message ?? '')
  if (code >= 100 && code < 600) return { response: { status: code, statusText: message } }
  return { error: { name: 'XQH5FetchError', message, stack } }
}

function patchHost(target: string): void {
  const name = target.slice(target.indexOf('.') + 1)
  if (typeof hostBridge?.[name] !== 'function') return
  wrapMethod(hostBridge, name, (send) => (...args) => {
    const data = beginFetch(target, args)
    const answer = send.apply(window, args)
    if (typeof answer?.then !== 'function') return answer
    return answer.then(
      (result: { status?: number; statusCode?: number } | undefined) => {
        const status = result?.status ?? result?.statusCode ?? 0
        end(target, data, { response: { ...result, status } })
        return result
      },
      (reason: unknown) => {
        end(target, data, hostFailure(reason))
        throw reason
      },
    )
  })
}
