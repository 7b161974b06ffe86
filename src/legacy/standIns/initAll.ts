/*
 * Starts the older pages inside the app. `initAll` first installs the callbacks and listeners,
 * then starts loading the configuration and the user, and leaves some work until after the mount.
 * Its promise waits only for the next page's preset data and the app's information.
 */
import type * as current from '../../app/initAll'
import { PACKAGENAME } from '../../core/env'
import { initBackData } from '../../core/navigation/backData'
import { loadNextPagePresetData } from '../../core/navigation/nextPage'
import { afterMount } from '../../core/page/afterMount'
import { initResizeListener } from '../../core/page/viewport'
import { watchPageVisibility } from '../../core/page/visibility'
import { retryRegistry } from '../../core/retry/retryRegistry'
import { eventBus } from '../../core/state/events'
import { getConfig, identifyUser } from '../../core/user/user'
import { loadAppInfo } from '../appInfo'
import { appBridge } from '../bridge/appBridge'
import { encryptRequests } from '../encryptRequests'
import { chooseLanguage } from '../language'
import { endLoadingAnimation } from '../loadingAnimation'
import { initNetworkStatus } from '../network'
import { storeUserId } from '../userMark'
import { installWindowCallbacks, reloadHistory } from '../windowCallbacks'

async function loadConfig(): Promise<void> {
  const { commonConfig } = await getConfig()
  const language = commonConfig?.defaultLanguage
  // "zh_CN" selects "cn" and any other value "en". Without a value, the language stays as it is.
  if (language) chooseLanguage(language === 'zh_CN' ? 'cn' : 'en')
  // A retry runs this whole function again, so a late configuration still sets the language.
  if (!commonConfig) retryRegistry.set('getConfig', loadConfig)
}

/** Needs no timeout: if the app never responds, the script in the HTML page opens an error page. */
export const initAll: typeof current.initAll = async () => {
  encryptRequests()
  installWindowCallbacks()
  appBridge.hideAppNav(PACKAGENAME === 'index')
  initNetworkStatus()
  initBackData()
  initResizeListener()
  // The app's information and the history can change while the page is hidden, so both are loaded
  // again.
  watchPageVisibility({
    onShow() {
      void loadAppInfo()
      void reloadHistory()
    },
  })
  document.documentElement.addEventListener(
    'touchstart',
    (event) => eventBus.emit('globalTouch', event),
    { passive: true },
  )
  // Not awaited, so a slow configuration doesn't hold up the start.
  loadConfig()
  identifyUser()
  afterMount(endLoadingAnimation)
  afterMount(reloadHistory)
  afterMount(storeUserId)
  await Promise.all([loadNextPagePresetData(), loadAppInfo()])
}

export const getAppCatch: typeof current.getAppCatch = loadAppInfo
