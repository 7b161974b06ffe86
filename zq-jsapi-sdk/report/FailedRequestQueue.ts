import { isRecordOrList } from '../lists'
import { sdkLog } from '../log'
import type { FlatRecord, QueueEntry } from './payload'

export interface FailedEntry extends QueueEntry {
  failedTimes: number
}

const MOST_ENTRIES = 1000
const MOST_FAILURES = 3
const PAUSE = 5000

const isValid = ({ evt, bytes, timestamp, failedTimes }: Partial<FailedEntry>) =>
  Number.isFinite(bytes) &&
  Number.isFinite(timestamp) &&
  Number.isInteger(failedTimes) &&
  isRecordOrList(evt)

/** Sends the events of failed batches again, one by one: one invalid event may be the cause. */
export class FailedRequestQueue {
  queue: FailedEntry[] = []

  constructor(private request: (records: FlatRecord[]) => Promise<unknown>) {
    this.polling().catch((error) => sdkLog.error(error))
  }

  push(...entries: FailedEntry[]): void {
    this.queue.push(...entries)
    this.queue.splice(0, this.queue.length - MOST_ENTRIES)
  }

  private async polling(): Promise<void> {
    for (;;) {
      await new Promise((resolve) => window.setTimeout(resolve, PAUSE))
      if (this.queue.length && navigator.onLine !== false) await this.retry(this.queue[0])
    }
  }

  private async retry(entry: FailedEntry): Promise<void> {
    let isDone = !isValid(entry ?? {})
    try {
      if (!isDone) await this.request([entry.evt])
      isDone = true
    } catch (error) {
      entry.failedTimes++
      isDone = entry.failedTimes >= MOST_FAILURES
      sdkLog.warn(error)
    }
    // The entry may have moved: new failures push out the oldest ones.
    const index = this.queue.indexOf(entry)
    if (isDone && index >= 0) this.queue.splice(index, 1)
  }
}
