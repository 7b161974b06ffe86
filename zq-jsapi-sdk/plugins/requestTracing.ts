/*
 * Adds trace ids to requests to the page's own origin and, when enableAPM is 2, records a segment
 * for each one it marked. The tracer is called at the start of a request and again at its end,
 * told apart by endTimestamp. In between, the map of running requests keeps the page's state under
 * the request's unique id. Finished segments collect in the shared state, up to a limit.
 */
import type { RequestHandlerData } from '../instrument'
import { createRequestId, cutText, encodeBase64, sha1 } from '../text'
import type { Core } from '../types'

/**
 * The page as it was when the request started. It may have changed by the time the response
 * arrives.
 */
export interface TracingData {
  pageCode?: string | null
  pageViewId?: string
  pageUrl: string
}

export interface TracingSegment {
  traceId: string
  service: string
  spans: object[]
  serviceInstance: string
  traceSegmentId: string
  enterpriseId?: string
}

/** Only a plug-in of the page can send the traces. Without one, the list would grow forever. */
const MOST_SEGMENTS = 500

const matches = (url: string, filters: string[]) => filters.some((filter) => url.includes(filter))

function propagationHeader({ config }: Core, data: RequestHandlerData): string {
  const coded = [
    data.uniqueId,
    createRequestId(),
    '0',
    config.appKey,
    config.ABVersion || 'A',
    cutText(window.location.href, 300),
    cutText(data.requestData.URL.host, 300),
  ].map((field, i) => (i === 2 ? field : encodeBase64(field)))
  return ['1', ...coded].join('-')
}

function buildSegment({ config }: Core, data: RequestHandlerData, start: TracingData) {
  const { requestData, error, response } = data
  // Status 0 stands for a request without a response and counts as an error, as do 400 and above.
  const status = response?.status ?? 0
  const span = {
    operationName: cutText(start.pageUrl, 300),
    startTime: data.startTimestamp,
    endTime: data.endTimestamp,
    spanId: 0,
    spanLayer: 'Http',
    spanType: 'Exit',
    isError: Boolean(error) || status === 0 || status >= 400,
    parentSpanId: -1,
    componentId: 10001,
    peer: cutText(requestData.URL.host, 300),
    tags: [
      { key: 'http.method', value: requestData.method },
      { key: 'url', value: cutText(requestData.url, 500) },
      {
        key: 'pageCode',
        value: start.pageCode ? cutText(start.pageCode, 503) : sha1(`${start.pageUrl}<browser>`),
      },
      { key: 'pageViewId', value: start.pageViewId ?? '' },
    ],
  }
  return {
    traceId: data.uniqueId,
    service: config.appKey,
    spans: [span],
    serviceInstance: config.ABVersion || 'A',
    traceSegmentId: createRequestId(),
    enterpriseId: config.enterpriseId,
  }
}

/** Adds ids to the headers of requests to the page's origin, to find them in server traces. */
export const createTracer =
  (core: Core, running: Map<string, TracingData>) =>
  (filters: string[], data: RequestHandlerData): void => {
    const { URL, url, Headers } = data.requestData
    const { config, state } = core
    if (URL.origin !== window.location.origin || matches(url, filters)) return

    if (data.endTimestamp !== undefined) {
      const start = running.get(data.uniqueId)
      // Nothing is stored for requests that weren't marked, such as those with the page's own
      // trace header.
      if (!start) return
      running.delete(data.uniqueId)
      state.segments.push(buildSegment(core, data, start))
      // Drops the oldest segments: 501 give a count of 1. Below the limit the count is negative,
      // and splice then removes nothing.
      state.segments.splice(0, state.segments.length - MOST_SEGMENTS)
      return
    }
    const mark = () => {
      // Either header means that the page does its own tracing, so both are left alone.
      if (Headers.has('x-tracerid') || Headers.has('sw8')) return
      Headers.set('x-tracerid', data.uniqueId)
      data.traceId = data.uniqueId
      if (config.enableAPM !== 2) return
      running.set(data.uniqueId, {
        pageCode: state.currentPageCode,
        pageViewId: state.currentPageViewId,
        pageUrl: window.location.href,
      })
      Headers.set('sw8', propagationHeader(core, data))
    }
    // The page can still set headers on an XMLHttpRequest after opening it, so the check has to
    // wait until just before sending.
    if (data.xhr) data.beforeSend.push(mark)
    else mark()
  }
