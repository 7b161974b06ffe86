import { HookBus, type Listener } from './hookBus'
import { sdkLog } from './log'

/** A performance entry. This SDK creates those that the browser lacks. */
export interface Entry {
  name: string
  entryType: string
  startTime: number
  duration: number
  [member: string]: unknown
}

/** The event "observe" delivers resource entries, including those that this SDK creates. */
export const entryChannel = new HookBus()

export function observeEntries(
  type: string,
  callback: (entries: Entry[]) => void,
  options: object = {},
): PerformanceObserver | undefined {
  try {
    if (window.PerformanceObserver?.supportedEntryTypes?.includes(type)) {
      const observer = new PerformanceObserver((list) =>
        callback(list.getEntries() as unknown as Entry[]),
      )
      try {
        observer.observe({ type, buffered: true, ...options })
      } catch {
        // Safari 13 only supports `entryTypes`. It then reports no entries from before this call.
        observer.observe({ entryTypes: [type] })
      }
      return observer
    }
    sdkLog.warn(`当前浏览器版本不支持${type}监听`)
  } catch (error) {
    sdkLog.error(error)
  }
}

export class EntryList {
  constructor(private entries: Entry[]) {}

  getEntries(): Entry[] {
    return this.entries
  }

  getEntriesByName(name: string, type?: string): Entry[] {
    return this.entries.filter(
      (entry) => entry.name === name && (!type || entry.entryType === type),
    )
  }

  getEntriesByType(type: string): Entry[] {
    return this.entries.filter((entry) => entry.entryType === type)
  }
}

export class EntryObserverShim {
  private listener?: Listener

  constructor(private callback: (list: EntryList, observer: EntryObserverShim) => void) {}

  observe(_options?: object): void {
    this.disconnect()
    this.listener = (entries: Entry | Entry[]) =>
      this.callback(new EntryList(Array.isArray(entries) ? entries : [entries]), this)
    entryChannel.on('observe', this.listener)
  }

  disconnect(): void {
    if (this.listener) entryChannel.off('observe', this.listener)
    this.listener = undefined
  }

  takeRecords(): Entry[] {
    return []
  }
}

function entryFromTiming(): Entry | undefined {
  const { timing, navigation } = performance
  if (!timing) return undefined
  const since = (moment: number) => Math.max(0, moment - timing.navigationStart)
  const entry: Entry = {
    name: window.location.href,
    entryType: 'navigation',
    startTime: 0,
    type: ['navigate', 'reload', 'back_forward'][navigation?.type] ?? 'navigate',
    redirectCount: navigation?.redirectCount,
    duration: since(timing.loadEventEnd),
  }
  for (const member in timing) {
    const moment = timing[member as keyof PerformanceTiming]
    if (member !== 'navigationStart' && Number.isFinite(moment))
      entry[member] = since(Number(moment))
  }
  return entry
}

export function navigationEntry(): Entry | undefined {
  if (!window.performance) return undefined
  const [entry] = performance.getEntriesByType?.('navigation') ?? []
  return (entry as unknown as Entry | undefined) ?? entryFromTiming()
}

/** Resolves one task after the load event, because `loadEventEnd` is only set then. */
export const whenPageLoaded = (): Promise<string> =>
  new Promise((resolve) => {
    const later = () => window.setTimeout(() => resolve(''), 0)
    if (document.readyState === 'complete') later()
    else window.addEventListener('load', later, { capture: true, once: true })
  })
