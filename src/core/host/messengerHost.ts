/*
 * Answers `Host` calls through the messenger's native object and leaves the rest to `browserHost`.
 * Storage goes through `tryHost` with a time limit, so that a silent app can't keep a page
 * waiting, and the two loaders put what they receive into the shared state of `state/app`. The
 * code for picking files is imported when a picker is called.
 */
import { setNoCopy } from '../page/copying'
import { withTimeout } from '../page/withTimeout'
import { hostAppBaseInfo, hostDeviceInfo } from '../state/app'
import { browserHost } from './browserHost'
import { parseStored } from './localStorage'
import { pexaHost, tryHost, vibrate } from './pexaHost'
import { isAppStorageKey } from './storageKeys'
import type { Host } from './types'

export const messengerHost: Host = {
  ...browserHost,

  async getAppStorage(key) {
    if (!isAppStorageKey(key)) return { ok: true, value: null }
    // The messenger rejects keys that have no value, so only a timeout counts as a failure.
    const answer = await withTimeout(tryHost('getStorage', { key }))
    if (!answer) return { ok: false }
    return { ok: true, value: answer.ok ? parseStored(answer.value) : null }
  },
  async setAppStorage(key, value) {
    if (!isAppStorageKey(key)) return false
    const answer = await withTimeout(tryHost('setStorage', { key, data: JSON.stringify(value) }))
    return answer?.ok === true
  },
  async removeAppStorage(key) {
    const answer = await withTimeout(tryHost('removeStorage', { key }))
    return answer?.ok === true
  },

  async loadAppBaseInfo() {
    const info = await pexaHost.getAppBaseInfo()
    // A failed call gives undefined, and the earlier value then stays.
    if (info) hostAppBaseInfo.value = info as typeof hostAppBaseInfo.value
  },
  async loadDeviceInfo() {
    // Unlike `getAppBaseInfo`, this call can reject, so the failure has to be caught here.
    const info = await pexaHost.getDeviceInfo().catch(() => undefined)
    if (info) hostDeviceInfo.value = info
  },

  // The native setting covers screen captures and `setNoCopy` the page itself, so both must change
  // together.
  setCaptureProtection(on) {
    pexaHost.noCopy(on)
    setNoCopy(on)
  },
  vibrate,
  enterLandscape: () => void pexaHost.horizontalScreen(),
  leaveLandscape: () => void pexaHost.offHorizontalScreen(),
  applyKeyboardMode: (mode = 'adjustResize') => void pexaHost.setKeyboard(mode),

  chooseImage: async (options) => (await import('./picking')).chooseImage(options),
  pickFiles: async (options) => (await import('./picking')).pickFiles(options),
  requestFileUpload: pexaHost.uploadFile,
  requestFileDownload: pexaHost.downloadFile,
}
