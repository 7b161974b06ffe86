import { timeOrigin } from '../clock'
import { type Entry, entryChannel, observeEntries } from '../entries'
import { sdkLog } from '../log'
import type { PageViewEntry } from '../state'
import { createId } from '../text'
import type { Core, EventRecord } from '../types'

const BUFFER_SIZE = 500

/** Collects the files and requests of the page, each with the page view in which it started. */
export class CustomEntryObserver {
  observers: PerformanceObserver[] = []

  constructor(private core: Core) {
    this.addListeners()
    core.hook.on('addCustomEntries', (entries) => this.addCustomEntries(entries))
  }

  addListeners(): void {
    window.performance?.setResourceTimingBufferSize?.(BUFFER_SIZE)
    const observer = observeEntries('resource', (entries) => this.addCustomEntries(entries))
    if (observer) this.observers.push(observer)
  }

  removeListeners(): void {
    for (const observer of this.observers.splice(0)) {
      this.addCustomEntries(observer.takeRecords() as unknown as Entry[])
      observer.disconnect()
    }
  }

  addCustomEntries(entries: Entry[]): void {
    try {
      this.handleResourceCallback(entries)
    } catch (error) {
      sdkLog.error(error)
    }
  }

  handleResourceCallback(entries: Entry[]): void {
    const { state, config } = this.core
    entryChannel.emit('observe', entries)
    for (const entry of entries) {
      const navigation = state.navigationResouceTiming
      const isAfterLoad = navigation && entry.startTime > Number(navigation.loadEventEnd)
      const pageView = state.pvDataList.find(
        ({ drop, isHomePage, startTime }) => !drop && (isHomePage || startTime < entry.startTime),
      )
      if (!pageView) continue
      const isFiltered = config.collectorFilters.some((filter) => entry.name.includes(filter))
      if (isFiltered && (!pageView.isHomePage || isAfterLoad)) continue
      this.decorateTraceId(entry)
      const resource = this.transform2OxmResource(entry, pageView)
      state.resourceList.push(resource)
      if (!isAfterLoad) state.resourceListBeforeLoad.push(resource)
    }
  }

  /**
   * Adds the trace id of the request that caused the entry: the one with the same URL and the
   * nearest start time.
   */
  decorateTraceId(entry: Entry): void {
    const { xhrMap, fetchMap } = this.core.state
    const type = entry.initiatorType || entry.entryType
    if (type !== 'xmlhttprequest' && type !== 'fetch') return
    const list = (type === 'fetch' ? fetchMap : xhrMap).get(entry.name)
    if (!list?.length) return
    const distance = (i: number) => Math.abs(list[i].startHighResTime - entry.startTime)
    let best = 0
    while (best + 1 < list.length && distance(best + 1) <= distance(best)) best++
    const [{ uniqueId, traceId }] = list.splice(best, 1)
    Object.assign(entry, { uniqueId, traceId })
  }

  transform2OxmResource(entry: Entry, pageView: PageViewEntry): EventRecord {
    const { pageCode, pageViewId, tstamp, isHomePage } = pageView
    const members = typeof entry.toJSON === 'function' ? entry.toJSON() : entry
    const time = timeOrigin() + entry.startTime
    return {
      ...members,
      eid: entry.uniqueId || createId(),
      xtracerid: entry.traceId,
      status: entry.status || 200,
      method: entry.method || 'GET',
      pageCode,
      pageViewId,
      pageViewTime: tstamp,
      type: entry.type || entry.initiatorType,
      time,
      beginTime: isHomePage ? entry.startTime : time - tstamp,
      isPerformance: entry.isPerformance ? 1 : undefined,
      navigationStart: timeOrigin(),
    }
  }
}
