/*
 * Puts functions on `window` for the app to call, which turn its arguments into state changes, bus
 * messages or requests. `installWindowCallbacks` also reads the audio and fold state that the app
 * has stored and passes both through the same functions as later calls, so the page starts with
 * the current state.
 */
import { dispatchBusMessage } from '../core/host/appBus'
import { deliverBackData } from '../core/navigation/backData'
import { hostDeviceInfo } from '../core/state/app'
import { handleBack } from '../core/state/backHandlers'
import { setDarkMode } from '../core/user/darkMode'
import { applyFontSize } from '../core/user/displaySettings'
import { appBridge } from './bridge/appBridge'

type PlayerState = 'play' | 'pause' | 'close' | 'end'

function audioPlayPauseCloseEnd(state: PlayerState, url?: string): void {
  // A URL with "/attachments/a1/" gives "a1". Without a URL or a match, the empty list leaves the
  // id undefined.
  const [, attachmentId] = /\/attachments\/([^/]+)\//.exec(url ?? '') ?? []
  // Listeners on the bus get no "end": for them, a finished recording is a paused one.
  const status = state === 'end' ? 'pause' : state
  dispatchBusMessage({ key: 'audio', value: { url, attachmentId, status } })
}

function setFoldScreen(flag: unknown): void {
  hostDeviceInfo.value = { ...hostDeviceInfo.value, foldStatus: flag ? 1 : 0 }
}

/** Picture galleries count how often their pictures are downloaded. */
async function countDownload(imageId: string): Promise<void> {
  const { topic } = await import('../core/post')
  if (!topic.value?.fields?.some(({ fieldType }) => fieldType === 'PICTURE_DETAIL')) return
  const { postApi } = await import('../core/api/postApi')
  await postApi.imageDownloadCount(imageId)
}

/** Loads the list of read posts again, because other pages of the app add to it or clear it. */
export const reloadHistory = async () => (await import('./olderHistory')).reloadOlderHistory()

/** Global functions that the app calls. */
const callbacks = {
  // Anything but a number means the default size.
  setFontStyle: (level: unknown) => applyFontSize(typeof level === 'number' ? level : 1),
  setCurrentColorMode: (mode: unknown) => setDarkMode(mode),
  // Empties the whole storage of this origin, including entries that other modules have written.
  clearQZAPPAllCache: () => window.localStorage.clear(),
  audioPlayPauseCloseEnd,
  // `void` makes the function return undefined, whatever `handleBack` returns.
  returnHandler: () => void handleBack(),
  foldsScreenChange: setFoldScreen,
  // The app gets the id back at once, without waiting for the count.
  imageDownloadCount(imageId: string) {
    void countDownload(imageId)
    return imageId
  },
  // Answers with the texts "1" and "0" instead of a boolean.
  nativeCheckJSFunIsExist: (name: string) =>
    typeof (window as unknown as Record<string, unknown>)[name] === 'function' ? '1' : '0',
  qzAppVisibilitychange() {
    void reloadHistory()
    void deliverBackData()
  },
}

async function readAudioState(): Promise<void> {
  const stored = await appBridge.getStorage('QZAppAudioPlayInfoReadOnlyKey')
  if (typeof stored !== 'object' || stored === null) return
  const { playing, voiceUrl } = stored as { playing?: unknown; voiceUrl?: string }
  // `String` lets true, 1 and their text forms all count as playing. A missing value becomes
  // "undefined" and therefore "pause".
  audioPlayPauseCloseEnd(['1', 'true'].includes(String(playing)) ? 'play' : 'pause', voiceUrl)
}

async function readFoldState(): Promise<void> {
  const stored = (await appBridge.getStorage('foldsScreenChangeKey')) as { flag?: unknown } | null
  // If nothing is stored, the flag is undefined and the screen counts as not folded, with status
  // 0.
  setFoldScreen(stored?.flag)
}

export function installWindowCallbacks(): void {
  Object.assign(window, callbacks)
  readAudioState()
  readFoldState()
}
