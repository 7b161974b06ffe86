/*
 * Turns the browser's navigation timing entry into two shapes: a flat set of durations in
 * milliseconds, and a resource record that uses epoch times. Both read the entry anew on each
 * call, so values depend on how far loading has got. The record also carries the host app's answer
 * on whether it was in the background, which is fetched before the entry is read.
 */
import { timeOrigin } from '../clock'
import { type Entry, navigationEntry, whenPageLoaded } from '../entries'
import { callHost, hasHostCall, hostCallOptions, isXqh5Runtime, isZqRuntime } from '../host'
import { sdkLog } from '../log'
import type { PageViewEntry } from '../state'
import { createId } from '../text'
import type { EventRecord } from '../types'

/**
 * Each metric is the first member minus the second. With one member, the subtrahend is 0, so the
 * value itself is the metric.
 */
const measures: Record<string, [end: string, start?: string]> = {
  dnsTime: ['domainLookupEnd', 'domainLookupStart'],
  tcpTime: ['connectEnd', 'connectStart'],
  whiteTime: ['responseEnd', 'fetchStart'],
  interactiveTime: ['domInteractive', 'fetchStart'],
  domTime: ['domContentLoadedEventEnd', 'fetchStart'],
  loadTime: ['duration'],
  duration: ['duration'],
  readyTime: ['fetchStart'],
  redirectTime: ['redirectEnd', 'redirectStart'],
  unloadTime: ['unloadEventEnd', 'unloadEventStart'],
  requestTime: ['responseEnd', 'requestStart'],
  analysisDomTime: ['domInteractive', 'responseEnd'],
  resourceTime: ['loadEventStart', 'domContentLoadedEventEnd'],
  serverResponseTime: ['responseStart', 'requestStart'],
}

/**
 * A missing or non-numeric member counts as 0, and so does an omitted name.
 */
const numberOf = (entry: Entry, member?: string) => (member ? Number(entry[member]) || 0 : 0)

export function navigationMetrics(): Record<string, number> | undefined {
  // Undefined means that the browser has no performance API, while an empty object means that it
  // has no navigation entry.
  if (!window.performance) return undefined
  const entry = navigationEntry()
  const metrics: Record<string, number> = {}
  if (!entry) return metrics
  for (const name of Object.keys(measures)) {
    const [end, start] = measures[name]
    // An end that hasn't happened yet is 0 and would give a negative result, hence the lower
    // bound. For example, responseEnd 99.5 and fetchStart 10 give a whiteTime of 89.
    metrics[name] = Math.floor(Math.max(0, numberOf(entry, end) - numberOf(entry, start)))
  }
  return metrics
}

export async function firstScreenDuration(): Promise<number | undefined> {
  try {
    await whenPageLoaded()
  } catch (error) {
    sdkLog.error('首屏性能采集失败', error)
    return
  }
  // The duration is read after the load because the entry is still incomplete before that.
  const duration = navigationEntry()?.duration
  return Number.isFinite(duration) ? duration : undefined
}

async function wasInBackground(): Promise<unknown> {
  const name = 'checkAppVisibilitySwitch'
  try {
    if (!hasHostCall(name)) return
    // The two runtimes differ in both directions: one takes a schema and answers with an object
    // keyed by call name, the other takes the bare name and its answer is used as it is.
    const usable = isXqh5Runtime
      ? (await callHost('canIUse', hostCallOptions({ schema: [name] })))?.[name]
      : isZqRuntime && (await callHost('canIUse', name))
    return usable ? (await callHost(name, hostCallOptions()))?.isEnteredBackground : undefined
  } catch (error) {
    sdkLog.error(error)
  }
}

const absolute = [
  'redirectStart',
  'redirectEnd',
  'connectStart',
  'connectEnd',
  'domComplete',
  'domContentLoadedEventEnd',
  'domContentLoadedEventStart',
  'domInteractive',
  'domainLookupEnd',
  'domainLookupStart',
  'unloadEventStart',
  'fetchStart',
  'loadEventEnd',
  'loadEventStart',
  'requestStart',
  'responseEnd',
  'responseStart',
  'secureConnectionStart',
]
const unchanged = [
  'activationStart',
  'encodedBodySize',
  'entryType',
  'redirectCount',
  'renderBlockingStatus',
  'unloadEventEnd',
  'workerStart',
  'deliveryType',
]

/** Timing of the HTML document. It is sent in the same list as that of scripts and pictures. */
export async function homePageResource({
  pageViewId,
  url,
  tstamp,
}: PageViewEntry): Promise<EventRecord | undefined> {
  const isEnteredBackground = await wasInBackground()
  const entry = navigationEntry()
  // Without a finite duration there is no record at all, rather than one with zeros.
  if (!entry || !Number.isFinite(entry.duration)) return
  const origin = timeOrigin()
  const resource: EventRecord = {
    eid: createId(),
    pageViewId,
    pageViewTime: tstamp,
    name: url,
    beginTime: tstamp - origin,
    isPerformance: 1,
    duration: entry.duration,
    time: numberOf(entry, 'activationStart') + origin,
    startTime: (entry.startTime ?? numberOf(entry, 'fetchStart')) + origin,
    domLoading: performance.timing?.domLoading,
    // The server expects this spelling.
    unloadEveentEnd: numberOf(entry, 'unloadEventEnd') + origin,
    navigationStart: origin,
    isEnteredBackground,
  }
  // These members count from the time origin, so adding it gives epoch times. A missing member
  // becomes NaN here, which the last loop turns into 0.
  for (const member of absolute) resource[member] = Number(entry[member]) + origin
  for (const member of unchanged) resource[member] = entry[member]
  // Runs last so that it also covers the members copied above. Strings and undefined values stay
  // as they are.
  for (const [member, value] of Object.entries(resource))
    if (typeof value === 'number') resource[member] = Number.isFinite(value) ? Math.floor(value) : 0
  return resource
}
