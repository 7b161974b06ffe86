import { isHostRuntime } from '../host'
import { isRecordOrList } from '../lists'
import { sdkLog } from '../log'
import type { Core, EventRecord } from '../types'
import { armExitFlush } from './exitFlush'
import { FailedRequestQueue } from './FailedRequestQueue'
import { envelopeBytes, type FlatRecord, type QueueEntry, toEntry, toPayload } from './payload'
import { StorageQueue } from './StorageQueue'
import { slice } from './slicing'
import { findCleanFetch, type PostOptions, postByFetch, postByHost, postByXhr } from './transport'

interface ReportConfig {
  /** Empty if the settings contain no collector. */
  collectorUrl: string
  autoTrack: boolean
}

const BEACONS = 12
const MOST_BEACON_BYTES = 65536
/** Browsers limit the size of requests that continue after their page was closed. */
const MOST_KEEPALIVE_BYTES = 30720

const isValid = ({ evt, bytes, timestamp }: Partial<QueueEntry>) =>
  Number.isFinite(bytes) && Number.isFinite(timestamp) && isRecordOrList(evt)

export function collectorAddress(url: string): string {
  if (!url || url.includes('/xqa/p') || url.includes('/collect')) return url
  return `${url}/xqa/p`
}

function flatten(event: EventRecord): FlatRecord {
  const flat: FlatRecord = { e: '', co: '', stm: String(Date.now()), p: '' }
  for (const [key, value] of Object.entries(event))
    if (value !== undefined && value !== null) flat[key] = String(value)
  return flat
}

/** Sends events to the collector in batches. Stores waiting ones, in case the page is closed. */
export class ReportManager {
  readonly minPostBytes = 65536
  readonly maxBytes = 819200
  queue: QueueEntry[] = []
  reportedPv = false
  readonly dataEnvelopeBytes = envelopeBytes()
  readonly nativeFetch = findCleanFetch()
  readonly requestUrl: string
  private store: StorageQueue
  private isStoring = false
  private outFailedQueue: FailedRequestQueue

  constructor(
    private core: Core,
    readonly config: ReportConfig,
  ) {
    const { appKey, storageType } = core.config
    this.store = new StorageQueue(
      `__oxm_request_queue_${appKey}__`,
      storageType === 'sessionStorage',
    )
    this.requestUrl = collectorAddress(config.collectorUrl)
    this.outFailedQueue = new FailedRequestQueue((records) => this.request(records))
    const stored = this.store.getQueueSync()
    if (stored.length) this.change(() => this.queue.unshift(...stored))
    if (this.requestUrl && typeof navigator.sendBeacon === 'function')
      armExitFlush(() => this.sendBeacons(), config.autoTrack)
    this.polling().catch((error) => sdkLog.error(error))
  }

  async enqueueRequest(event: EventRecord): Promise<void> {
    const { hook, state } = this.core
    hook.emit('beforeReport', event)
    if (event.e === 'pv' && !this.reportedPv) {
      hook.emit('firstReportPv')
      this.reportedPv = true
    }
    if (state.enable === false) return
    const whole = isHostRuntime ? { ...event, ...(await state.getAppBaseInfo()) } : event
    const entry = toEntry(flatten(whole))
    this.change(() => this.queue.push(entry))
  }

  request(records: FlatRecord[], bytes?: number): Promise<void> {
    const { requestUrl, nativeFetch } = this
    if (!requestUrl) return Promise.reject(new Error('requestUrl is empty'))
    const options: PostOptions = {
      method: 'post',
      headers: { 'Content-Type': 'application/json; charset=UTF-8' },
      credentials: 'include',
      keepalive: bytes !== undefined && bytes <= MOST_KEEPALIVE_BYTES,
      body: toPayload(records),
    }
    if (isHostRuntime) return postByHost(requestUrl, options, this.core.config.debugConsole)
    if (nativeFetch) return postByFetch(nativeFetch, requestUrl, options)
    return postByXhr(requestUrl, options)
  }

  /** Stores the queue once for all changes of the same moment, since writing is slow. */
  private change(work: () => void): void {
    work()
    if (this.isStoring) return
    this.isStoring = true
    Promise.resolve().then(() => {
      this.isStoring = false
      this.store.setQueueSync(this.queue)
    })
  }

  private async polling(): Promise<void> {
    for (;;) {
      const pause = this.core.config.intervalUpload ?? 500
      await new Promise((resolve) => window.setTimeout(resolve, pause))
      try {
        if (this.queue.length) await this.postBatch()
      } catch (error) {
        sdkLog.error(error)
      }
    }
  }

  private async postBatch(): Promise<void> {
    const { batch, bytes } = this.takeBatch()
    if (!batch.length) return
    try {
      await this.request(
        batch.map(({ evt }) => evt),
        bytes,
      )
    } catch (error) {
      // Leaving the page aborts requests too, but then this timer never fires, and the events stay
      // stored.
      await new Promise((resolve) => window.setTimeout(resolve))
      if (bytes < this.maxBytes)
        this.outFailedQueue.push(...batch.map((entry) => ({ ...entry, failedTimes: 0 })))
      sdkLog.warn(error)
    }
    this.change(() => this.queue.splice(0, batch.length))
  }

  private takeBatch(): { batch: QueueEntry[]; bytes: number } {
    const { queue, dataEnvelopeBytes, maxBytes, minPostBytes } = this
    const batch: QueueEntry[] = []
    let bytes = dataEnvelopeBytes
    while (batch.length < queue.length) {
      const entry = queue[batch.length]
      if (!isValid(entry ?? {})) {
        this.change(() => queue.splice(batch.length, 1))
        continue
      }
      if (entry.bytes + dataEnvelopeBytes >= maxBytes) {
        if (batch.length) break
        const pieces = this.slicing(entry)
        if (pieces.length > 1) this.change(() => queue.splice(0, 1, ...pieces))
        return { batch: [queue[0]], bytes: bytes + queue[0].bytes }
      }
      const candidate = bytes + entry.bytes + (batch.length ? 1 : 0)
      if (candidate >= maxBytes || (candidate > minPostBytes && batch.length)) break
      batch.push(entry)
      bytes = candidate
    }
    return { batch, bytes }
  }

  private slicing(entry: QueueEntry): QueueEntry[] {
    try {
      return slice(entry, this.dataEnvelopeBytes, this.maxBytes)
    } catch {
      return []
    }
  }

  /** Keeps the events in the storage, because a beacon doesn't report whether it has arrived. */
  private sendBeacons(): void {
    for (const { evt, bytes } of this.queue.slice(0, BEACONS)) {
      if (bytes + this.dataEnvelopeBytes > MOST_BEACON_BYTES) continue
      navigator.sendBeacon(
        this.requestUrl,
        new Blob([toPayload([evt])], { type: 'application/json' }),
      )
    }
  }
}
