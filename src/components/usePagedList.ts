import { nextTick, type Ref, ref, shallowRef, toRaw } from 'vue'
import { clearPageFailure } from '../core/page/pageLoading'
import { isUnanswered } from '../core/requests/confirmChange'
import { dropEarlyResponses } from '../core/requests/earlyResponse'
import type { ResponseEnvelope } from '../core/requests/types'
import { latestOnly } from '../core/state/latestOnly'

export type Page<T, C> = { items: T[]; next: C | null }

export type PagedList<T = unknown, C = unknown> = {
  /** Use `changeItem` to change one of them. */
  items: Ref<T[]>
  state: Ref<'more' | 'loading' | 'failed' | 'end'>
  failure: Ref<ResponseEnvelope | null>
  loadMore: () => Promise<unknown>
  /** Resolves with the response, or with undefined if a newer load has replaced this one. */
  refresh: () => Promise<ResponseEnvelope | undefined>
  restart: (keep?: boolean) => Promise<ResponseEnvelope | undefined>
  /** For timeouts: marks the pending load as failed. A late response is still used. */
  giveUp(): void
  /** Returns all items as one page, for `restore` when the user comes back to the list. */
  save(): Page<T, C> | undefined
  restore(saved: Page<T, C>): void
}

/** Replaces the item by a new object: `useRestoredState` would not store a change within it. */
export function changeItem<T>(list: PagedList<T>, item: T, changes: Partial<T>): void {
  const items = list.items.value
  const index = items.indexOf(item)
  if (index >= 0) items[index] = { ...item, ...changes }
}

/** `fetchPage` gets the cursor of the page to load, or null for the first page. */
export function usePagedList<T, C>(
  fetchPage: (from: C | null) => Promise<ResponseEnvelope<Page<T, C>>>,
): PagedList<T, C> {
  const items = ref([]) as Ref<T[]> // Cast: `ref` can't unwrap a generic type.
  const state = ref<'more' | 'loading' | 'failed' | 'end'>('more')
  const failure = shallowRef<ResponseEnvelope | null>(null)
  let cursor: C | null = null
  let lastPage: { next: C | null } | undefined
  const loads = latestOnly()

  async function load(): Promise<ResponseEnvelope | undefined> {
    const isLatest = loads.start()
    const from = cursor
    state.value = 'loading'
    const response = await fetchSafely(from)
    if (!isLatest()) return
    const { status, data: page } = response
    // Without a response, the loading view keeps its error, with a button to reload the page.
    if (from === null && !isUnanswered(response)) clearPageFailure()
    if (status !== '0' || !page) {
      fail(response)
      return response
    }
    failure.value = null
    // `toRaw`: copying Vue's proxies would slow down each further page of a long list.
    items.value = from === null ? page.items : [...toRaw(items.value), ...page.items]
    lastPage = page
    setCursor(page.next)
    return response
  }

  /** Turns an exception into a failed response. Otherwise the list would stay "loading". */
  async function fetchSafely(from: C | null): ReturnType<typeof fetchPage> {
    try {
      return await fetchPage(from)
    } catch (error) {
      console.error(error)
      return { status: '' }
    }
  }

  function fail(response: ResponseEnvelope): void {
    failure.value = response
    if (cursor === null && lastPage) setCursor(lastPage.next)
    else state.value = 'failed'
  }

  function giveUp(): void {
    if (state.value !== 'loading') return
    fail({ status: '' })
  }

  function setCursor(next: C | null): void {
    cursor = next
    state.value = next === null ? 'end' : 'more'
  }

  async function loadMore(): Promise<void> {
    if (state.value === 'more' || state.value === 'failed') await load()
  }

  /** Loads a new list, such as for another filter. `keep`: shows the old items meanwhile. */
  function restart(keep = false): Promise<ResponseEnvelope | undefined> {
    if (!keep) items.value = []
    cursor = null
    lastPage = undefined
    return load()
  }

  /** Reloads the list. If this fails, the old items stay, and `loadMore` continues after them. */
  function refresh(): Promise<ResponseEnvelope | undefined> {
    cursor = null
    return load()
  }

  const save = () => lastPage && { items: items.value, next: lastPage.next }
  function restore(saved: Page<T, C>): void {
    loads.cancel()
    items.value = saved.items
    lastPage = saved
    setCursor(saved.next)
    // This list needs no early response now, and the first pull to refresh would show its old data.
    // Wait a tick, because other requests that are sent while mounting may use theirs.
    void nextTick(dropEarlyResponses)
  }

  return { items, state, failure, loadMore, restart, refresh, giveUp, save, restore }
}
