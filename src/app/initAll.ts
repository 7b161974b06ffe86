/*
 * Prepares the page before it is mounted: it registers listeners, then restores the user, the
 * configuration and the display settings. If `isApp()` and `isPexa` both hold, one request asks
 * the app for its stored data, and `cacheSetters` passes the values on to the modules that use
 * them. Otherwise, or if the answer has no stored data, the configuration and the user are
 * requested after the mount, and the settings are loaded one by one. `getAppCatch` must be able to
 * run repeatedly, as `detailStart.ts` calls it again when the app reuses the page for another
 * post.
 */
import { host } from '#host'
import { isKnownBaseUrl, isPexa } from '../core/env'
import { listenAppBus } from '../core/host/appBus'
import { requestAppCaches } from '../core/host/extBridge'
import { loadSafeAreaInsets } from '../core/host/windowInsets'
import { initBackData } from '../core/navigation/backData'
import { applyNextPagePresetData, loadNextPagePresetData } from '../core/navigation/nextPage'
import { afterMount } from '../core/page/afterMount'
import { perfMark, perfMarkEnd } from '../core/page/perf'
import { isApp } from '../core/page/userAgent'
import { initResizeListener } from '../core/page/viewport'
import { withTimeout } from '../core/page/withTimeout'
import { retryUntilLoaded } from '../core/retry/retryUntilLoaded'
import { appInfo } from '../core/state/app'
import { eventBus } from '../core/state/events'
import { isUserKnown } from '../core/state/session'
import { applyCachedAdminFlag, loadAdminFlag } from '../core/user/copyProtection'
import { applyCachedDarkMode, loadDarkMode } from '../core/user/darkMode'
import {
  applyCachedFontSize,
  loadBasicMode,
  loadFontSize,
  setBasicMode,
} from '../core/user/displaySettings'
import { applyConfig, applyUserInfo, getConfig, identifyUser } from '../core/user/user'
import { registerAppCallbacks } from './appCallbacks'

type Answer = Parameters<typeof applyUserInfo>[0] & Parameters<typeof applyConfig>[0]

/**
 * Handlers for the data that the community app stores for its pages. They run in this order.
 * `applyCachedAdminFlag` must run after the user is set: it blocks screenshots, except for guests.
 */
const cacheSetters: Record<string, (value: unknown) => void> = {
  qz_app_api_user_info_data: (value) => {
    applyUserInfo(value as Answer)
    // `restoreAppCache` returns early once stored data was applied, so a user who is still unknown
    // must be identified from here.
    if (!isUserKnown()) afterMount(identifyUser)
  },
  qz_app_api_config_data: (value) => applyConfig(value as Answer),
  qz_app_common_admin_data: applyCachedAdminFlag,
  qz_app_common_basicmode_data: setBasicMode,
  qz_app_common_fontsize_data: applyCachedFontSize,
  qz_app_common_darkmode_data: applyCachedDarkMode,
  qz_app_common_nextpage_data: applyNextPagePresetData,
  qz_app_new_feature_data: (value) =>
    afterMount(async () =>
      (await retryUntilLoaded(() => import('../core/user/newFeatures'))).addNewFeatures(value),
    ),
  qz_app_common_history_data: (value) =>
    afterMount(async () =>
      (await retryUntilLoaded(() => import('../core/user/readPosts'))).applyBrowseHistory(value),
    ),
}

/** Keys of the same data, for the request. The app's protocol lists them in this order. */
const cacheKeys = [
  'qz_app_api_user_info_data',
  'qz_app_api_config_data',
  'qz_app_common_nextpage_data',
  'qz_app_common_history_data',
  'qz_app_common_admin_data',
  'qz_app_common_fontsize_data',
  'qz_app_common_darkmode_data',
  'qz_app_common_basicmode_data',
  'qz_app_new_feature_data',
]

interface AppCache {
  baseUrl?: string
  env?: string
  cacheKeys?: unknown
}

/** Registers listeners and restores stored data. Resolves even if the app never responds. */
export async function initAll(): Promise<void> {
  perfMark('initAll')
  host.applyKeyboardMode('adjustResize')
  listenAppBus()
  registerAppCallbacks()
  initBackData()
  host.loadAppBaseInfo()
  host.loadDeviceInfo()
  initResizeListener()
  if (window.opener) import('./openerStorage').then((opener) => opener.copyStorageFromOpener())
  // A passive listener cannot cancel the touch, so the browser scrolls without waiting for the
  // handlers of `globalTouch`.
  document.documentElement.addEventListener(
    'touchstart',
    (event) => eventBus.emit('globalTouch', event),
    { passive: true },
  )
  await getAppCatch()
  perfMarkEnd('initAll')
}

export async function getAppCatch(): Promise<void> {
  // The two tasks run side by side, each with its own time limit, so a slow one does not use up
  // the time of the other. The limit does not cancel the work: a late answer can still change
  // settings after this method has returned.
  await Promise.all([withTimeout(restoreAppCache()), withTimeout(loadSafeAreaInsets())])
  host.logInfo('getAppCatch--end')
}

async function restoreAppCache(): Promise<void> {
  if (isApp() && isPexa) {
    perfMark('initGetAllCatch')
    // Gives an object with the listed keys in the listed order, as the request needs an object and
    // not an array.
    const empty = Object.fromEntries(cacheKeys.map((key) => [key, '']))
    const answer = (await requestAppCaches({ cacheKeys: empty, env: '', baseUrl: '' })) as AppCache
    perfMarkEnd('initGetAllCatch')
    // Stored data makes the requests below unnecessary. Without it, the app takes the same path as
    // a browser.
    if (!applyAppCache(answer)) return
  }
  afterMount(getConfig)
  afterMount(identifyUser)
  // Not awaited, so a slow setting does not hold up the start.
  loadLocalSettings()
}

/** Returns true if the app has sent no stored data. */
function applyAppCache(answer?: AppCache | null): boolean {
  const { baseUrl, env, cacheKeys: cached } = answer || {}
  const origin = typeof baseUrl === 'string' ? baseUrl.replace(/\/$/, '') : ''
  // One trailing slash is removed first, so 'host/' is compared and stored as 'host'. The address
  // and `env` are applied even if the answer has no stored data.
  if (isKnownBaseUrl(origin)) appInfo.baseUrl = origin
  if (env) appInfo.env = env
  if (!cached) return true
  if (typeof cached !== 'object') return false
  // Goes through the setters, not through the answer: this keeps their order and ignores unknown
  // keys. A setter whose key is absent still runs, with undefined.
  for (const key of Object.keys(cacheSetters)) {
    try {
      cacheSetters[key]((cached as Record<string, unknown>)[key])
    } catch (error) {
      // An error in one setter must not stop the later ones: if the configuration is malformed,
      // the font size is still applied. Work that a setter puts off until after the mount is not
      // covered.
      host.logError(`cache-${key}`, error)
    }
  }
  return false
}

async function loadLocalSettings(): Promise<void> {
  const preset = loadNextPagePresetData()
  loadAdminFlag()
  loadFontSize()
  loadDarkMode()
  loadBasicMode()
  afterMount(async () =>
    (await retryUntilLoaded(() => import('../core/user/readPosts'))).loadBrowseHistory(),
  )
  afterMount(async () =>
    (await retryUntilLoaded(() => import('../core/user/newFeatures'))).loadNewFeatures(),
  )
  // Awaited last, so that the other settings start loading at the same time as the preset post.
  await preset
}
