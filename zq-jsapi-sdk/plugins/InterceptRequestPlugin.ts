import { highResNow, timeOrigin } from '../clock'
import { callHost, hasHostCall, hostCallOptions, isXqh5Runtime, isZqRuntime } from '../host'
import {
  onInstrumentTarget,
  type RequestHandlerData,
  XQH5_TARGETS,
  ZQ_TARGETS,
} from '../instrument'
import { insertSorted } from '../lists'
import { safeCall } from '../log'
import { cutText } from '../text'
import type { Core, Interceptor, Plugin } from '../types'
import { ErrorKind } from './errorRecord'
import { createTracer, type TracingData } from './requestTracing'

export interface FinishedRequest {
  startHighResTime: number
  initiatorType: 'xmlhttprequest' | 'fetch'
  url: string
  method: string
  status: number
  uniqueId: string
  traceId?: string
}

interface PageData {
  pageCode?: string | null
  pageViewId?: string
  isCurAutoPV?: boolean
}

/**
 * Finished requests are stored until the browser reports their timing. It never reports some of
 * them, so these limits keep the storage small.
 */
const MOST_ADDRESSES = 200
const MOST_REQUESTS = 50

const SIMULATOR_ID = '123456'

/** 401 and 403 are part of signing in, not failures. */
const isHttpFailure = (status: number) => status >= 400 && status !== 401 && status !== 403

async function isRealHost(): Promise<boolean> {
  if (!isXqh5Runtime && !isZqRuntime) return false
  try {
    const name = hasHostCall('deviceInfo') ? 'deviceInfo' : 'getDeviceInfo'
    const info = await callHost(name, hostCallOptions())
    return info?.deviceID !== SIMULATOR_ID
  } catch {
    return true
  }
}

/** Reports requests with the page view in which they started: the user may have left it since. */
export class InterceptRequestPlugin implements Plugin {
  name = 'InterceptRequestPlugin'
  webRequestBeginningDataMap = new Map<string, PageData>()
  ostrelRequestBeginningDataMap = new Map<string, PageData>()
  webRequestTracingDataMap = new Map<string, TracingData>()
  ostrelRequestTracingDataMap = new Map<string, TracingData>()
  private core!: Core

  apply(core: Core): void {
    this.core = core
    this.main()
  }

  async main(): Promise<void> {
    const { config } = this.core
    const { collectorFilters: filters, interceptor } = config
    const traceWeb = createTracer(this.core, this.webRequestTracingDataMap)
    const traceHost = createTracer(this.core, this.ostrelRequestTracingDataMap)
    const watchWeb = (type: 'xhr' | 'fetch') => {
      onInstrumentTarget(type, (data) => this.handleWebRequest(type, filters, data))
      if (config.enableAPM) onInstrumentTarget(type, (data) => traceWeb(filters, data))
    }
    const watchHost = () => {
      for (const type of isXqh5Runtime ? XQH5_TARGETS : ZQ_TARGETS) {
        onInstrumentTarget(type, (data) => this.handleHostRequest(type, filters, data))
        if (config.enableAPM) onInstrumentTarget(type, (data) => traceHost(filters, data))
      }
    }

    safeCall(() => watchWeb('xhr'), [], '执行Xhr重写失败')
    if (!(await isRealHost())) safeCall(() => watchWeb('fetch'), [], '执行fetch重写失败')
    else if (interceptor) safeCall(() => this.useInterceptor(interceptor), [], '拦截器安装失败')
    else safeCall(watchHost, [], '执行ostrelfetch重写失败')
  }

  urlMatchesFilters(url: string, filters: string[]): boolean {
    return filters.some((filter) => url.includes(filter))
  }

  handleWebRequest(type: 'xhr' | 'fetch', filters: string[], data: RequestHandlerData): void {
    const { ajaxs } = this.core.state
    const hasEnded = data.endTimestamp !== undefined
    if (hasEnded) this.keepFinished(type, data)
    if (this.urlMatchesFilters(data.requestData.url, filters)) return
    if (!hasEnded) {
      this.webRequestBeginningDataMap.set(data.uniqueId, this.currentPage())
      ajaxs.push(data.uniqueId)
      return
    }
    ajaxs.shift()
    const page = this.webRequestBeginningDataMap.get(data.uniqueId)
    this.webRequestBeginningDataMap.delete(data.uniqueId)
    const status = data.response?.status ?? 0
    if (data.error || status === 0 || isHttpFailure(status)) this.pushFailure(data, page)
  }

  handleHostRequest(type: string, filters: string[], data: RequestHandlerData): void {
    const { state, hook } = this.core
    const { url, method } = data.requestData
    if (this.urlMatchesFilters(url, filters)) return
    if (data.endTimestamp === undefined) {
      this.ostrelRequestBeginningDataMap.set(data.uniqueId, this.currentPage())
      state.ajaxs.push(data.uniqueId)
      return
    }
    state.ajaxs.shift()
    const page = this.ostrelRequestBeginningDataMap.get(data.uniqueId)
    this.ostrelRequestBeginningDataMap.delete(data.uniqueId)
    const status = data.response?.status ?? 0
    hook.emit('addCustomEntries', [
      {
        duration: data.duration,
        entryType: 'resource',
        name: url,
        startTime: data.startHighResTime,
        initiatorType: 'fetch',
        type,
        status,
        method,
        eventId: data.uniqueId,
        traceId: data.uniqueId,
        pageViewId: page?.pageViewId,
        pageCode: page?.pageCode,
      },
    ])
    if (data.error || isHttpFailure(status)) this.pushFailure(data, page)
  }

  private currentPage(): PageData {
    const { currentPageCode, currentPageViewId, curPvData } = this.core.state
    return {
      pageCode: currentPageCode,
      pageViewId: currentPageViewId,
      isCurAutoPV: curPvData.isAutoTrack,
    }
  }

  private keepFinished(type: 'xhr' | 'fetch', data: RequestHandlerData): void {
    const { xhrMap, fetchMap } = this.core.state
    const map = type === 'xhr' ? xhrMap : fetchMap
    const { url, method } = data.requestData
    const list = map.get(url) ?? []
    map.set(url, list)
    const finished: FinishedRequest = {
      startHighResTime: data.startHighResTime ?? 0,
      initiatorType: type === 'xhr' ? 'xmlhttprequest' : 'fetch',
      url,
      method,
      status: data.response?.status ?? 0,
      uniqueId: data.uniqueId,
      traceId: data.traceId,
    }
    insertSorted(list, finished, ({ startHighResTime }) => startHighResTime)
    list.splice(0, list.length - MOST_REQUESTS)
    if (map.size > MOST_ADDRESSES) map.delete(Array.from(map.keys())[0])
  }

  private pushFailure(data: RequestHandlerData, page: PageData = {}): void {
    const { error, response, requestData, endTimestamp } = data
    const text = error?.message || response?.statusText || ''
    this.pushRecord({
      startHighResTime: data.endHighResTime,
      t: endTimestamp,
      msg: text,
      message: text,
      stack: error?.stack,
      method: requestData.method,
      pageCode: page.pageCode,
      pageViewId: page.pageViewId,
      xtracerid: data.traceId,
      duration: data.duration,
      data: {
        resourceUrl: cutText(requestData.url, 2083),
        text,
        status: error ? 0 : (response?.status ?? 0),
      },
      eid: data.uniqueId,
    })
  }

  private pushRecord(record: object): void {
    this.core.callPlugin('TrackErrorPlugin', 'pushErrors', [
      { ...record, n: ErrorKind.AJAX },
      false,
    ])
  }

  /** Uses the hooks of the page's own request library, if the page passes them. */
  private useInterceptor({ request, response }: Interceptor): void {
    const { state, hook, config } = this.core
    const isOwn = (url: string) => this.urlMatchesFilters(url, config.collectorFilters)
    const running = new Map<string, Record<string, string> & PageData>()

    request.use((sent) =>
      safeCall(
        () => {
          if (isOwn(sent.url)) return
          const { currentPageCode: pageCode, currentPageViewId: pageViewId } = state
          running.set(sent['X-Tracerid'], { ...sent, pageCode, pageViewId } as never)
        },
        [],
        '拦截器请求处理失败',
      ),
    )
    response.use((received) =>
      safeCall(
        () => {
          const traceId = String(received['X-Tracerid'])
          const url = String(received.url)
          const start = running.get(traceId)
          if (isOwn(url) || !start) return
          running.delete(traceId)
          const { errorMessage, method, status } = received
          const duration = Number(received.responseTime) - Number(received.requestTime)
          const { pageCode, pageViewId, jsapiName } = start
          const shared = { duration, method, pageCode, pageViewId }
          hook.emit('addCustomEntries', [
            {
              ...shared,
              entryType: 'resource',
              name: url,
              startTime: Number(received.requestTime) - timeOrigin(),
              initiatorType: 'fetch',
              type: `${isXqh5Runtime ? 'XQH5' : 'ZQ'}.${jsapiName}`,
              status,
              eventId: traceId,
              traceId,
            },
          ])
          if (!errorMessage && !isHttpFailure(Number.parseInt(String(status), 10))) return
          this.pushRecord({
            ...shared,
            startHighResTime: highResNow(),
            t: received.responseTime,
            msg: errorMessage,
            message: errorMessage,
            xtracerid: traceId,
            data: { resourceUrl: cutText(url, 2083), text: errorMessage, status },
            eid: traceId,
          })
        },
        [],
        '拦截器响应处理失败',
      ),
    )
  }
}
