import type { AppAnswer, callApp as currentCallApp } from '../../core/host/callApp'
import { appBridge } from '../bridge/appBridge'
import { host } from './host'

export type { AppAnswer, CallKind } from '../../core/host/callApp'
export const DEFAULT_TIMEOUT = 3000

// The payload is different for each event.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Payload = any

const busActions: Record<string, (value: Payload) => unknown> = {
  fontSize: (level) => appBridge.setFontSize(level),
  videoOrientation: (on) => (on ? appBridge.enterFullScreen() : appBridge.exitFullScreen()),
  audio: async (sound) => (await import('../playSound')).playSound(sound),
}

/** Events of the newer app bridge, implemented with the operations of the older one. */
const services: Record<string, (data: Payload) => unknown> = {
  bus: ({ key, value }) => busActions[key]?.(value),
  openWebview({ page, data }) {
    if (page === 'webPage') return appBridge.openWebview(data.url)
    // The web view opens mailto links in the phone's mail app.
    if (data.name === 'sysmail' && /^mailto:/i.test(data.address))
      return window.location.assign(data.address)
    return data.name === 'login' && host.goLogin()
  },
  showToast: ({ message, duration }) => appBridge.toast({ message, time: duration }),
}

export const callApp: typeof currentCallApp = async (
  _kind,
  eventName,
  data,
): Promise<AppAnswer> => {
  const service = services[eventName]
  if (!service) return { ok: false }
  service(data)
  return { ok: true, value: undefined }
}
