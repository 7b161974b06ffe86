import { ref } from 'vue'
import { host } from '#host'
import { isApp } from '../page/userAgent'

const KEY = 'qz_app_common_nextpage_data'

/** Data from the previous page, such as a post to show until its latest version has loaded. */
export const nextPagePresetData = ref<unknown>([])

export function applyNextPagePresetData(value: unknown): void {
  if (value !== undefined && value !== null && value !== 'undefined') {
    nextPagePresetData.value = value
  }
}

let lastSentData: unknown

/** Call this before opening any page, even without data, or it gets data for an earlier page. */
export async function setNextPagePresetData(data: unknown): Promise<void> {
  lastSentData = data
  if (!isApp()) nextPagePresetData.value = data
  if (!(await host.setAppStorage(KEY, data))) await host.removeAppStorage(KEY)
}

export async function loadNextPagePresetData(): Promise<unknown> {
  const read = await host.getAppStorage(KEY)
  if (read.ok) applyNextPagePresetData(read.value)
  return nextPagePresetData.value
}

/**
 * Returns the data from the previous page, also after a reload. All tabs of a browser share the
 * storage and may overwrite the data, so this keeps a copy in the history entry.
 */
export async function takeNextPageData(): Promise<unknown> {
  const { taken } = window.history.state ?? {}
  if (taken) return taken
  const data = lastSentData ?? (await loadNextPagePresetData())
  if (!data || !Object.keys(data).length) return data
  // `replaceState` throws on reactive objects.
  const copy = JSON.parse(JSON.stringify(data))
  window.history.replaceState({ ...window.history.state, taken: copy }, '')
  return copy
}
