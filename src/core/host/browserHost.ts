/*
 * Implements the host functions with what a browser offers, and leaves the rest as harmless
 * defaults that keep the `Host` interface complete. Popups go through `slots`, so this code
 * doesn't depend on the components that show them. Inside an iframe, login and logout are handed
 * to the top window.
 */
import { text } from '../../locales'
import { isProd } from '../env'
import { copyText, setNoCopy } from '../page/copying'
import { isApp, isInIframe, isOstrel } from '../page/userAgent'
import { LOGIN_TEST_URL, LOGIN_URL } from '../settings'
import { getLocalStorage, removeLocalStorage, setLocalStorage } from './localStorage'
import { consoleLog, logError, logInfo } from './log'
import { slots } from './slots'
import { isAppStorageKey } from './storageKeys'
import { postToTopWindow } from './topWindow'
import type { Host } from './types'

const nothing = () => {}

/**
 * Returns an empty list, so callers can treat a refusal like a choice of no files. Outside the app
 * the message names the kind: '图片' gives '请在社区App中上传图片'.
 */
function refusePicking(what: string): [] {
  const message = isApp() ? '当前页面暂不支持上传' : `请在社区App中上传${what}`
  slots.showToastPopup({ message })
  return []
}

/** Functions that work in any browser. Hosts for native apps replace some of them. */
export const browserHost: Host = {
  storesSingleRecords: false,
  reportsGuestId: true,
  consoleLog,
  logInfo,
  logError,

  showToastMessage: ({ message, time, type, position }) =>
    slots.showToastPopup({ message, time, type, position }),
  openLoadingOverlay: (options) => slots.showLoadingOverlay(options),

  getAppStorage: async (key) =>
    isAppStorageKey(key) ? getLocalStorage(key) : { ok: true, value: null },
  // Resolves with false for a key that isn't an app storage key, and writes nothing.
  setAppStorage: async (key, value) => isAppStorageKey(key) && setLocalStorage(key, value),
  removeAppStorage: async (key) => removeLocalStorage(key),

  canLogin: isOstrel(),
  // Pass `isTap` as false for attempts the user didn't start: where no login is possible, they
  // then end without a message.
  goLogin(isTap = true) {
    if (isInIframe()) postToTopWindow({ key: 'login' })
    else if (isOstrel()) {
      const page = isProd() ? LOGIN_URL : LOGIN_TEST_URL
      // Encoding keeps the page's own query in one piece: `?a=1&b=2` becomes `%3Fa%3D1%26b%3D2`,
      // so its `&` can't split the login URL.
      window.open(page + encodeURIComponent(window.location.href))
    } else if (isTap) slots.showToastPopup({ message: text('common.employeelogin') })
  },
  // Does nothing outside an iframe.
  requestLogout() {
    if (isInIframe()) postToTopWindow({ key: 'logout' })
  },
  openBasicMode: nothing,
  requestAppUpgrade: async () => undefined,
  loadAppBaseInfo: async () => {},
  loadDeviceInfo: async () => {},

  openSharePopup: (data = {}) => slots.openSharePopup(data),
  async shareToOstrel(data) {
    if (!isOstrel()) return
    // Imported on demand, so the sharing code loads only when it is needed.
    const { setMessengerShareData } = await import('./messengerShare')
    // Must finish before the next line, which hands over the same `data` object.
    await slots.normalizeShareData(data)
    setMessengerShareData(data)
  },

  setCaptureProtection: setNoCopy,
  forbidSwipeBack: nothing,
  vibrate: nothing,
  enterLandscape: nothing,
  leaveLandscape: nothing,
  applyKeyboardMode: nothing,
  copyToClipboard: copyText,

  chooseImage: async () => refusePicking('图片'),
  pickFiles: async () => refusePicking('附件'),
  cropImage: async () => undefined,
  // Resolves with an empty object, so callers must not count on any field of the result.
  requestFileUpload: async () => ({}),
  requestFileDownload: async () => undefined,
}
