import { browserHost } from '../../core/host/browserHost'
import { getLocalStorage, removeLocalStorage, setLocalStorage } from '../../core/host/localStorage'
import { consoleLog } from '../../core/host/log'
import { CALLBACK_ID_PREFIX, isAppStorageKey } from '../../core/host/storageKeys'
import { shareSwipeLock } from '../../core/host/swipeLock'
import type { Host, StorageRead } from '../../core/host/types'
import { setNoCopy } from '../../core/page/copying'
import { isApp, isInIframe, isIOS } from '../../core/page/userAgent'
import { networkAvailable } from '../../core/state/network'
import { appBridge } from '../bridge/appBridge'
import { cropPicture } from '../crop/cropPicture'
import { downloadThroughApp } from '../download'
import { shareThroughApp } from '../share'

export type { LoadingOptions, ShareData, ToastOptions } from '../../core/host/slots'
export type * from '../../core/host/types'

export const hostManagesPages = isApp()

const READ_TIMEOUT = 3000

/** Older names of storage keys, which the app still uses. */
const storedNames: Record<string, string> = {
  qz_app_common_comment_sort_hot_data: 'commentSortHotBy',
}
const nameOf = (key: string) => storedNames[key] ?? key

/** The history of read posts. The older app only stores their ids: see `olderHistory.ts`. */
const HISTORY = 'qz_app_common_history_data'

/** Keys of data that a page passes to the next one in `localStorage`, which all pages share. */
const handedNames: Record<string, string> = {
  qz_app_common_nextpage_data: 'app_browse_next_page_data',
}
const handedNameOf = (key: string) => (key.startsWith(CALLBACK_ID_PREFIX) ? key : handedNames[key])

function answerOf(request: Promise<unknown>, timeout = READ_TIMEOUT): Promise<StorageRead> {
  return new Promise((resolve) => {
    const fail = () => resolve({ ok: false })
    if (timeout) window.setTimeout(fail, timeout)
    request.then((value) => resolve({ ok: true, value: value ?? null }), fail)
  })
}

const isDone = async (request: Promise<unknown>): Promise<boolean> => {
  const answer = await answerOf(request)
  return answer.ok && answer.value !== false
}

function showTitleInApp(title: string, hasCross?: boolean): () => void {
  appBridge.showAppNav({ title, ...(hasCross && { leftIcon: 'x' }) })
  document.title = title
  return () => appBridge.hideAppNav()
}

/**
 * True until the user touches this page again. Several responses can report that the login has
 * expired, but only the first one may open the login page.
 */
let isLoginOpened = false
// Screen readers send clicks without touches.
for (const type of ['touchstart', 'click'])
  document.addEventListener(type, () => (isLoginOpened = false), true)

const olderAppHost: Host = {
  ...browserHost,
  reportsGuestId: false,

  logError(tag, details) {
    consoleLog(tag, details)
    appBridge.saveError.error(JSON.stringify(details))
  },

  async getAppStorage(key, options) {
    const name = handedNameOf(key)
    if (name) return getLocalStorage(name)
    if (!isAppStorageKey(key)) return { ok: true, value: null }
    if (key === HISTORY) {
      return answerOf(import('../olderHistory').then(({ readOlderHistory }) => readOlderHistory()))
    }
    return answerOf(appBridge.getStorage(nameOf(key)), options?.timeout)
  },
  async setAppStorage(key, value) {
    const name = handedNameOf(key)
    if (name) return setLocalStorage(name, value)
    if (key === HISTORY && Array.isArray(value)) {
      const { storeOlderHistory } = await import('../olderHistory')
      // Not awaited: after a timeout, the caller would assume a full storage and shorten the list.
      storeOlderHistory(value)
      return true
    }
    return isAppStorageKey(key) && isDone(appBridge.setStorage({ key: nameOf(key), data: value }))
  },
  async removeAppStorage(key) {
    const name = handedNameOf(key)
    if (name) return removeLocalStorage(name)
    // Without a key, the app would clear its whole storage.
    return Boolean(key) && isDone(appBridge.removeStorage(nameOf(key)))
  },

  canLogin: true,
  goLogin(isTap = true) {
    if (isInIframe()) browserHost.goLogin()
    else if (!networkAvailable.value) appBridge.openErrorPage()
    else if (isTap || !isLoginOpened) {
      isLoginOpened = true
      appBridge.login()
    }
  },
  /** The app logs out its users itself, including disabled ones. */
  requestLogout() {},
  openSharePopup: shareThroughApp,

  cropImage: cropPicture,
  requestFileDownload: downloadThroughApp,

  setCaptureProtection(on) {
    appBridge.noCopy(on)
    setNoCopy(on)
  },
  forbidSwipeBack: shareSwipeLock((on) => void appBridge.fobiddenSwiper(on ? 1 : 0)),
  hideKeyboard: () => appBridge.setKeyBoard(false),
  // On iPhones, the keyboard would push the page's own title bar out of view.
  showTitle: isIOS() ? showTitleInApp : undefined,
  enterLandscape: () => void appBridge.enterFullScreen(),
  leaveLandscape: () => void appBridge.exitFullScreen(),
}

export const host = isApp() ? olderAppHost : browserHost
