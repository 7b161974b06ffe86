import { onScopeDispose, type Ref, shallowRef } from 'vue'
import { useRestoredState } from '../../components/useRestoredState'
import { storeBackData } from '../../core/navigation/backData'
import {
  clearPageFailure,
  hideCircleLoading,
  hideNavbarCircleLoading,
} from '../../core/page/pageLoading'
import { getRoutePath } from '../../core/page/url'
import type { ResponseEnvelope } from '../../core/requests'
import { latestOnly } from '../../core/state/latestOnly'
import { type NotFound, type RecordFailure, recordFailure } from './recordFailure'

interface FeedDetailsOptions<T> {
  /** Key for restoring the page. Identifies the hashtag, group or subject (collection). */
  name: string
  load: () => Promise<ResponseEnvelope<T>>
  /** False if the response lacks data that the page needs. Such a response counts as failed. */
  isWhole?: (record: T) => boolean
  /** Whether the page keeps showing `record` if reloading it fails. */
  keeps: (record: T) => boolean
  notFound: NotFound
  onLoaded?: (record: T) => void
}

export interface FeedDetails<T = unknown> {
  record: Readonly<Ref<T | undefined>>
  trouble: Readonly<Ref<RecordFailure | undefined>>
  load: () => Promise<ResponseEnvelope<T>>
}

export function useFeedDetails<T extends object>(options: FeedDetailsOptions<T>): FeedDetails<T> {
  const { isWhole = () => true, notFound, keeps, onLoaded } = options
  const path = getRoutePath()
  const record: Ref<T | undefined> = shallowRef(
    useRestoredState(`${options.name}-record`, () => record.value),
  )
  const trouble = shallowRef<RecordFailure>()
  const loads = latestOnly()

  async function load(): Promise<ResponseEnvelope<T>> {
    const isLatest = loads.start()
    trouble.value = undefined
    const answer = await options.load()
    if (!isLatest()) return answer
    hideNavbarCircleLoading()
    hideCircleLoading()
    clearPageFailure()
    const { status, data } = answer
    if (status === '0' && data && isWhole(data)) {
      record.value = data
      // Both calls use the URL, which belongs to another page if one is open on top of this.
      if (getRoutePath() === path) {
        onLoaded?.(data)
        void storeBackData(data)
      }
    } else if (!record.value || !keeps(record.value))
      trouble.value = recordFailure(status, notFound)
    return answer
  }
  onScopeDispose(loads.cancel)

  return { record, trouble, load }
}
