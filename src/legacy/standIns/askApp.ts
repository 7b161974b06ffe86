import type { AppAnswer, askApp as currentAskApp } from '../../core/host/askApp'
import { appInfo } from '../../core/state/app'
import { appBridge } from '../bridge/appBridge'
import { chooseFile } from '../crop/chooseFile'
import { host } from './host'

export type { AppAnswer, CallKind } from '../../core/host/askApp'
export const DEFAULT_TIMEOUT = 3000

// Each service knows what its callers send.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Payload = any

/** What travels to the other pages and to the app's own player. */
const busActions: Record<string, (value: Payload) => unknown> = {
  fontSize: (level) => appBridge.setFontSize(level),
  videoOrientation: (on) => (on ? appBridge.enterFullScreen() : appBridge.exitFullScreen()),
  audio: async (sound) => (await import('../playSound')).playSound(sound),
}

/** Services of the app's newer bridge by the operations of the older one. */
const services: Record<string, (data: Payload) => unknown> = {
  bus: ({ key, value }) => busActions[key]?.(value),
  openWebview({ page, data }) {
    if (page === 'webPage') return appBridge.openWebview(data.url)
    // The web view hands such an address to the phone's mail program.
    if (data.name === 'sysmail' && /^mailto:/i.test(data.address))
      return window.location.assign(data.address)
    return data.name === 'login' && host.goLogin()
  },
  forbiddenSwipeExitPage: ({ forbidden }) =>
    appBridge.fobiddenSwiper(forbidden === 'prohibited' ? 1 : 0),
  showToast: ({ message, duration }) => appBridge.toast({ message, time: duration }),
}

/** Lets the user pick a picture, or takes the given one, has it cut and uploads it. */
async function cropPicture({ imgUrl, serverUrl, shape }: Payload): Promise<unknown> {
  if (shape === 'round') {
    // Before anything else: phones let a page open its choice of files only right after a tap.
    const file = await chooseFile()
    const { cropAvatar } = await import('../crop/cropAvatar')
    return cropAvatar(file, serverUrl)
  }
  if (!imgUrl) return appBridge.selectImage({ serverUrl: appInfo.baseUrl + serverUrl })
  const { cropWebPicture } = await import('../crop/croppedImage')
  return cropWebPicture(imgUrl)
}

/** Answers that something was sent; `ok: false` where the older bridge has no such service. */
export const askApp: typeof currentAskApp = async (_kind, eventName, data): Promise<AppAnswer> => {
  if (eventName === 'cropper') return { ok: true, value: await cropPicture(data) }
  const service = services[eventName]
  if (!service) return { ok: false }
  service(data)
  return { ok: true, value: undefined }
}
