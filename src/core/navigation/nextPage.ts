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

/** Every opening overwrites the slot, so that no page gets the data of an older one. */
export async function setNextPagePresetData(data: unknown): Promise<void> {
  if (!isApp()) nextPagePresetData.value = data
  if (!(await host.setAppStorage(KEY, data))) await host.removeAppStorage(KEY)
}

export async function loadNextPagePresetData(): Promise<unknown> {
  const read = await host.getAppStorage(KEY)
  if (read.ok) applyNextPagePresetData(read.value)
  return nextPagePresetData.value
}
