import { ref } from 'vue'
import { host } from '#host'
import { isApp } from '../page/userAgent'

const KEY = 'qz_app_common_nextpage_data'

/** What the page before handed over, to be shown until this page's own requests return. */
export const nextPagePresetData = ref<unknown>([])

export function applyNextPagePresetData(value: unknown): void {
  if (value !== undefined && value !== null && value !== 'undefined') {
    nextPagePresetData.value = value
  }
}

/** What this document has handed to the page that it opened last. */
let latest: unknown

/** Every opening overwrites the slot, so that no page gets the data of an older one. */
export async function setNextPagePresetData(data: unknown): Promise<void> {
  latest = data
  if (!isApp()) nextPagePresetData.value = data
  if (!(await host.setAppStorage(KEY, data))) await host.removeAppStorage(KEY)
}

export async function loadNextPagePresetData(): Promise<unknown> {
  const read = await host.getAppStorage(KEY)
  if (read.ok) applyNextPagePresetData(read.value)
  return nextPagePresetData.value
}

/**
 * For pages that act on the data. All tabs of a browser share the slot, so the page keeps a copy in its
 * history entry: after a reload the slot may hold the items of another tab.
 */
export async function takeNextPageData(): Promise<unknown> {
  const { taken } = window.history.state ?? {}
  if (taken) return taken
  const data = latest ?? (await loadNextPagePresetData())
  if (!data || !Object.keys(data).length) return data
  // The history takes no reactive records.
  const copy = JSON.parse(JSON.stringify(data))
  window.history.replaceState({ ...window.history.state, taken: copy }, '')
  return copy
}
