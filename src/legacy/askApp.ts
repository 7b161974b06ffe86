import type { AppAnswer, askApp as currentAskApp } from '../core/host/askApp'
import { getQueryText } from '../core/url'
import { appBridge } from './bridge/appBridge'
import { host } from './host'
import { shareThroughApp } from './share'

export type { AppAnswer, CallKind } from '../core/host/askApp'
export const DEFAULT_TIMEOUT = 3000

// Each service knows what its callers send.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Payload = any

/** The app says nothing to a command, so the page takes it for done until the next report. */
async function playSound(event: Payload): Promise<void> {
  const { status, isFull, attachmentId, url, download, isHide } = event
  if (!status) return
  if (isFull) {
    appBridge.playMusicOrAudio({ type: 'detail' })
    return
  }
  if (status === 'play') {
    appBridge.playMusicOrAudio({
      type: attachmentId ? 'playMusic' : 'playAudio',
      tid: getQueryText('uuid'),
      title: document.title,
      attachId: attachmentId,
      url: `${window.location.href}&needScroll=0`,
      voiceUrl: url,
      download,
      isHide,
      playing: 1,
    })
  } else appBridge.playMusicOrAudio({ type: 'pause' })
  const { dispatchBusMessage } = await import('../core/host/appBus')
  dispatchBusMessage({ key: 'audio', value: event })
}

/** What travels to the other pages and to the app's own player. */
const busActions: Record<string, (value: Payload) => unknown> = {
  fontSize: (level) => appBridge.setFontSize(level),
  videoOrientation: (on) => (on ? appBridge.enterFullScreen() : appBridge.exitFullScreen()),
  audio: playSound,
}

/** Services of the app's newer bridge by the operations of the older one. */
const services: Record<string, (data: Payload) => unknown> = {
  bus: ({ key, value }) => busActions[key]?.(value),
  openWebview({ page, data }) {
    if (page === 'webPage') return appBridge.openWebview(data.url)
    return data.name === 'login' && host.goLogin()
  },
  forbiddenSwipeExitPage: ({ forbidden }) =>
    appBridge.fobiddenSwiper(forbidden === 'prohibited' ? 1 : 0),
  showToast: ({ message, duration }) => appBridge.toast({ message, time: duration }),
  share: shareThroughApp,
  downloadFile: ({ filePath }) => appBridge.openLocalFile({ downloadUrl: filePath }),
}

/** Answers that something was sent; `ok: false` where the older bridge has no such service. */
export const askApp: typeof currentAskApp = async (_kind, eventName, data): Promise<AppAnswer> => {
  const service = services[eventName]
  if (!service) return { ok: false }
  service(data)
  return { ok: true, value: undefined }
}
