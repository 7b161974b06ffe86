/*
 * Builds the two hosts for pages inside the community app. `appServices` holds what both share and
 * is spread last, so it overrides the base: `browserHost` for ordinary web views, `messengerHost`
 * for mini-programs. Only the mini-program host replaces storage with calls to the app; the web
 * view host keeps the browser's.
 */
import { setNoCopy } from '../page/copying'
import { isInIframe } from '../page/userAgent'
import { emitBusVideoOrientation } from './appBus'
import { browserHost } from './browserHost'
import { callApp, cropImage, extBridge } from './extBridge'
import { messengerHost } from './messengerHost'
import { isAppStorageKey } from './storageKeys'
import { shareSwipeLock } from './swipeLock'
import type { Host, StorageOptions } from './types'

const openAppPage = (name: string, more?: object) =>
  void extBridge.openWebview('qz', { name, ...more })

const appServices: Partial<Host> = {
  canLogin: true,
  // In an iframe the top window has to handle login, which `browserHost` asks it to do.
  goLogin: () => (isInIframe() ? browserHost.goLogin() : openAppPage('login')),
  requestLogout: (type) =>
    isInIframe() ? browserHost.requestLogout() : openAppPage('logout', { type }),
  openBasicMode: () => openAppPage('baseMode'),
  requestAppUpgrade: (options = { isForce: false }) => extBridge.upgradeApp(options),
  // Both parts must change together: the app hides the page in captures, and the page itself
  // blocks copying.
  setCaptureProtection(on) {
    extBridge.setVisualEffectOnCapture(on ? 'hidden' : 'none')
    setNoCopy(on)
  },
  forbidSwipeBack: shareSwipeLock(extBridge.forbidSwipeBack),
  cropImage,
  enterLandscape: () => void emitBusVideoOrientation(true),
  leaveLandscape: () => void emitBusVideoOrientation(false),
}

/** For pages that the community app opens in an ordinary web view, not as mini-programs. */
export const appPageHost: Host = { ...browserHost, ...appServices }

const READ_TIMEOUT = 3000

async function remove(key: string, predicates: StorageOptions = {}): Promise<boolean> {
  const answer = await callApp('eventEmit', 'removeStorage', { key, predicates })
  // Only an explicit false counts as refusal, so an answer without a value is a success.
  return answer.ok && answer.value !== false
}

/** For pages that run as mini-programs in the community app, which also stores their data. */
export const appHost: Host = {
  ...messengerHost,
  ...appServices,
  storesSingleRecords: true,

  showToastMessage: ({ message, time, showMode }) =>
    void extBridge.showToast({ message, duration: time, showMode }),

  async getAppStorage(key, predicates = { timeout: READ_TIMEOUT }) {
    // A key that isn't meant for the app's storage reads as empty, not as a failed read.
    if (!isAppStorageKey(key)) return { ok: true, value: null }
    // The limit applies even if the caller's `predicates` lack a `timeout`; a 0 is passed on,
    // because `??` replaces only null and undefined.
    const answer = await callApp(
      'eventEmit',
      'getStorage',
      { key, predicates },
      predicates.timeout ?? READ_TIMEOUT,
    )
    // A missing value becomes null, while a failed call keeps `ok: false`, so callers can tell the
    // two apart.
    return answer.ok ? { ok: true, value: answer.value ?? null } : answer
  },
  async setAppStorage(key, value) {
    if (!isAppStorageKey(key)) return false
    const answer = await callApp('eventEmit', 'setStorage', { key, value })
    return answer.ok && answer.value !== false
  },
  removeAppStorage: remove,
}
