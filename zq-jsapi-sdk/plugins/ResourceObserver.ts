/*
 * Collects the resource entries that start during a page view and resolves a promise with the
 * length of the longest, in whole milliseconds. The constructor starts both the collecting and a
 * loop of animation frames that watches the clock. The measurement ends through that loop, through
 * a batch of entries that arrives after the time limit, or through a call of `stop` from outside.
 * `stop` works once; it compares the lengths and settles the promise.
 */
import { highResNow } from '../clock'
import { Deferred } from '../deferred'
import { type Entry, EntryObserverShim, observeEntries } from '../entries'
import { hasHostCall } from '../host'

const DURATION = 5000
const MAX_DURATION = 10000

/** Not measured: media files continue to load while they play, long after the page is ready. */
const mediaTypes = ['audio', 'embed', 'object', 'track', 'video']

export const animationFrame = {
  request: (run: () => void): number =>
    window.requestAnimationFrame ? window.requestAnimationFrame(run) : window.setTimeout(run, 0),
  cancel: (id: number): void =>
    window.cancelAnimationFrame ? window.cancelAnimationFrame(id) : window.clearTimeout(id),
}

interface Options {
  startTime: number
  pageViewId: string
  /** One item per pending request. Not a copy: `InterceptRequestPlugin` keeps it up to date. */
  ajaxs: string[]
  filters: string[]
}

/** Finds the slowest request of a page view. Takes up to 5 seconds, or 10 if some are pending. */
export class ResourceObserver {
  state: 'Measuring' | 'Stop' = 'Measuring'
  resourceList: Entry[] = []
  /**
   * Settled by `stop` with the computed duration; `TrackPerfPlugin` waits for its promise.
   */
  resolver: Deferred<number>
  startTime: number
  endTime?: number
  pageViewId: string
  private ajaxs: string[]
  private filters: string[]
  private observer?: PerformanceObserver | EntryObserverShim
  private frame = 0

  constructor({ startTime, pageViewId, ajaxs, filters }: Options) {
    this.startTime = startTime
    this.pageViewId = pageViewId
    this.ajaxs = ajaxs
    this.filters = filters
    this.resolver = new Deferred(pageViewId)
    this.setupResourceObserve()
    this.requestAF(highResNow())
  }

  setupResourceObserve(): void {
    // Browsers don't measure requests that the surrounding app sends for the page.
    if (!hasHostCall('fetch'))
      this.observer = observeEntries('resource', (entries) => this.handleResources(entries))
    // The shim takes over if the host sends the requests, and also if `observeEntries` returned no
    // observer.
    if (this.observer) return
    this.observer = new EntryObserverShim((list) => this.handleResources(list.getEntries()))
    this.observer.observe()
  }

  stopResourceObserve(): void {
    const { observer } = this
    this.observer = undefined
    if (!observer) return
    // These last records arrive when `state` is already 'Stop', so `handleResources` only filters
    // and stores them.
    this.handleResources(observer.takeRecords() as unknown as Entry[])
    observer.disconnect()
  }

  /**
   * With one request pending, 6000 ms is not yet a timeout but 10001 ms is. If `ajaxs` becomes
   * empty at 7000 ms, the next check ends the measurement.
   */
  isTimeout(now: number): boolean {
    const elapsed = now - this.startTime
    return elapsed > MAX_DURATION || (elapsed > DURATION && !this.ajaxs.length)
  }

  requestAF(now: number): void {
    if (this.state === 'Stop') return
    // The end is set to 5 seconds after the start even if the loop ran for 10. Requests that began
    // later are left out, while one that began at 4900 ms and took 3000 ms counts in full.
    if (this.isTimeout(now)) this.stop(this.startTime + DURATION)
    else this.frame = animationFrame.request(() => this.requestAF(highResNow()))
  }

  handleResources(entries: Entry[]): void {
    if (this.state === 'Measuring' && this.isTimeout(highResNow()))
      this.stop(this.startTime + DURATION)
    // Entries from before the start belong to an earlier page view. Partial responses (206) are
    // skipped like media. A filter matches anywhere in the address, so an empty string among the
    // filters would exclude every entry.
    const kept = entries.filter(
      ({ startTime, responseStatus, initiatorType, name }) =>
        startTime >= this.startTime &&
        !(this.endTime !== undefined && startTime > this.endTime) &&
        responseStatus !== 206 &&
        !mediaTypes.includes(String(initiatorType)) &&
        !this.filters.some((filter) => name.includes(filter)),
    )
    this.resourceList.push(...kept)
  }

  stop(end = highResNow()): void {
    if (this.state === 'Stop') return
    // `endTime` and `state` must be set before the observer is stopped, because its last records
    // pass through `handleResources`, which reads both. The result is computed last so that it
    // includes those records.
    this.endTime = end
    this.state = 'Stop'
    animationFrame.cancel(this.frame)
    this.stopResourceObserve()
    this.resolver.resolve(this.computeDuration())
  }

  computeDuration(): number {
    const { startTime, endTime = Number.POSITIVE_INFINITY } = this
    const startOf = (entry: Entry) => entry.startTime || Number(entry.fetchStart)
    // A `duration` of 0 falls back to the time from start to `responseEnd`, and to 0 if that is
    // not a number.
    const lengthOf = (entry: Entry) =>
      entry.duration || Number(entry.responseEnd) - startOf(entry) || 0
    const counted = this.resourceList.filter(
      (entry) => entry.name && startOf(entry) >= startTime && startOf(entry) <= endTime,
    )
    if (!counted.length) return 0
    // On a tie the earlier entry in the list wins. Lengths of 120.4 and 310.6 give a result of
    // 311, and the second entry itself is marked with `isPerformance`.
    const longest = counted.reduce((a, b) => (lengthOf(b) > lengthOf(a) ? b : a))
    longest.isPerformance = true
    const duration = Math.round(lengthOf(longest))
    return Number.isFinite(duration) ? duration : 0
  }
}
