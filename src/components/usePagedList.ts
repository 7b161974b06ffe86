import { type Ref, ref, shallowRef, toRaw } from 'vue'
import { clearPageFailure } from '../core/page/pageLoading'
import type { ResponseEnvelope } from '../core/requests/types'
import { latestOnly } from '../core/state/latestOnly'

/** `next` is where the following page begins; null means there is none. */
export type Page<T, C> = { items: T[]; next: C | null }

export type PagedList<T = unknown, C = unknown> = {
  /** `changeItem` changes one of them. */
  items: Ref<T[]>
  state: Ref<'more' | 'loading' | 'failed' | 'end'>
  /** The answer of the last load, when that failed. */
  failure: Ref<ResponseEnvelope | null>
  loadMore: () => Promise<unknown>
  /** Resolves with the answer, or with nothing when a newer load took over. */
  refresh: () => Promise<ResponseEnvelope | undefined>
  restart: (keep?: boolean) => Promise<ResponseEnvelope | undefined>
  /** The load under way counts as failed, until its answer comes all the same. */
  giveUp(): void
  /** The list as one page, and the way back to it for a document that is built anew. */
  save(): Page<T, C> | undefined
  restore(saved: Page<T, C>): void
}

/** Puts a new entry in its place: that is how `useRestoredState` sees what it has to store again. */
export function changeItem<T>(list: PagedList<T>, item: T, changes: Partial<T>): void {
  const items = list.items.value
  const index = items.indexOf(item)
  if (index >= 0) items[index] = { ...item, ...changes }
}

/** `fetchPage` gets null when it shall fetch the first page. */
export function usePagedList<T, C>(
  fetchPage: (from: C | null) => Promise<ResponseEnvelope<Page<T, C>>>,
): PagedList<T, C> {
  const items = ref([]) as Ref<T[]> // cast: ref() cannot unwrap a type it does not know
  const state = ref<'more' | 'loading' | 'failed' | 'end'>('more')
  const failure = shallowRef<ResponseEnvelope | null>(null)
  let cursor: C | null = null
  /** Where the entries in sight end; unknown once they belong to another filter or tab. */
  let reached: { next: C | null } | undefined
  const loads = latestOnly()

  /** A restart wins over a pending load. */
  async function load(): Promise<ResponseEnvelope | undefined> {
    const isLatest = loads.start()
    const from = cursor
    state.value = 'loading'
    const answer = await ask(from)
    if (!isLatest()) return
    const { status, data: page } = answer
    if (status !== '0' || !page) {
      fail(answer)
      return answer
    }
    failure.value = null
    if (from === null) clearPageFailure()
    // Without Vue's wrapper around each entry, which long lists would pay for with every page.
    items.value = from === null ? page.items : [...toRaw(items.value), ...page.items]
    reached = page
    goOnAt(page.next)
    return answer
  }

  /** An answer that cannot be read is a failed one, or the list would load for ever. */
  async function ask(from: C | null): ReturnType<typeof fetchPage> {
    try {
      return await fetchPage(from)
    } catch (error) {
      console.error(error)
      return { status: '' }
    }
  }

  function fail(answer: ResponseEnvelope): void {
    failure.value = answer
    if (cursor === null && reached) goOnAt(reached.next)
    else state.value = 'failed'
  }

  function giveUp(): void {
    if (state.value !== 'loading') return
    fail({ status: '' })
  }

  function goOnAt(next: C | null): void {
    cursor = next
    state.value = next === null ? 'end' : 'more'
  }

  async function loadMore(): Promise<void> {
    if (state.value === 'more' || state.value === 'failed') await load()
  }

  /** Starts over, for another filter or tab; `keep` leaves the old items in sight meanwhile. */
  function restart(keep = false): Promise<ResponseEnvelope | undefined> {
    if (!keep) items.value = []
    cursor = null
    reached = undefined
    return load()
  }

  /** Loads the same list anew; when that fails, the old one goes on where it was. */
  function refresh(): Promise<ResponseEnvelope | undefined> {
    cursor = null
    return load()
  }

  const save = () => reached && { items: items.value, next: reached.next }
  function restore(saved: Page<T, C>): void {
    loads.cancel()
    items.value = saved.items
    reached = saved
    goOnAt(saved.next)
  }

  return { items, state, failure, loadMore, restart, refresh, giveUp, save, restore }
}
