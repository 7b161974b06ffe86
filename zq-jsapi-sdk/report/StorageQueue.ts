import { sdkLog } from '../log'
import type { QueueEntry } from './payload'

const THRESHOLD = 500

/** Keeps unsent events in the browser's storage, so that the next page can send them. */
export class StorageQueue {
  readonly thresholds = THRESHOLD

  constructor(
    readonly key: string,
    private useSession: boolean,
  ) {}

  // A getter, so that it is called inside `try`: access to a disabled storage throws.
  private get storage(): Storage {
    return this.useSession ? window.sessionStorage : window.localStorage
  }

  setQueueSync(queue: QueueEntry[]): void {
    if (queue.length > this.thresholds) queue.length = this.thresholds
    try {
      this.storage.setItem(this.key, JSON.stringify(queue))
    } catch (error) {
      sdkLog.error(error)
    }
  }

  getQueueSync(): QueueEntry[] {
    try {
      const queue = JSON.parse(this.storage.getItem(this.key) ?? '[]')
      this.storage.setItem(this.key, '[]')
      return Array.isArray(queue) ? queue : []
    } catch (error) {
      sdkLog.error(error)
      return []
    }
  }
}
