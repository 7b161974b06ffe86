/*
 * Mirrors values that the app keeps in its storage as refs for the settings pages. Each load
 * function writes its ref only after a successful read, so a failed read leaves the value shown
 * before. Of the two changes, clearing the cache waits for the app's answer before it updates the
 * ref, while the refresh switch moves first and is moved back on failure.
 */
import { ref } from 'vue'
import { host } from '#host'
import { hostAppBaseInfo } from '../../core/state/app'
import { text } from '../../locales'

const CACHE_SIZE = 'qz_app_sys_cache'
const BACK_REFRESH = 'qz_app_back_refresh_cache'
const VERSION = 'qz_app_version_cache'

/**
 * Stands in for an empty value as well as for the size before the first read.
 */
const NO_CACHE = '0B'

/** Formatted by the app, with its unit. */
export const cacheSize = ref(NO_CACHE)
export const refreshesOnBack = ref(false)
export const isLatestVersion = ref(true)
export const versionName = () => String(hostAppBaseInfo.value.version ?? '')

export async function loadCacheSize(): Promise<void> {
  // The app measures its cache first, which can take several seconds.
  const read = await host.getAppStorage(CACHE_SIZE, { timeout: 7000 })
  if (read.ok) cacheSize.value = String(read.value || NO_CACHE)
}

/** The app clears its cache when this key is removed. */
export async function clearCache(): Promise<void> {
  if (await host.removeAppStorage(CACHE_SIZE)) cacheSize.value = NO_CACHE
  else host.showToastMessage({ message: text('detail.operationFail') })
}

export async function loadBackRefresh(): Promise<void> {
  const read = await host.getAppStorage(BACK_REFRESH)
  if (read.ok) refreshesOnBack.value = Boolean(read.value)
}

export async function setBackRefresh(on: boolean): Promise<void> {
  refreshesOnBack.value = on
  if (await host.setAppStorage(BACK_REFRESH, on)) return
  refreshesOnBack.value = !on
  host.showToastMessage({ message: text('detail.operationFail') })
}

export async function loadVersion(): Promise<void> {
  const read = await host.getAppStorage(VERSION)
  const record = (read.ok && read.value) as Record<string, unknown> | null | false
  // The test for a falsy record has to come first, because `in` throws on false and null. A
  // successful read can still carry an error record, and then isLatestVersion keeps its value.
  if (!record || 'errorCode' in record || 'timeout' in record) {
    host.consoleLog('localAppVersionKey err=', read)
    return
  }
  isLatestVersion.value = Boolean(record.isLast)
}
