import type { ShareData } from './slots'
import { ZQ } from './zq'

/** What the messenger gives to web pages, which have no runtime. */
interface MessengerWindow {
  webkit?: { messageHandlers?: { velmora?: { postMessage(message: object): void } } }
  velmora?: Record<string, unknown>
  /** Of the secure browser. */
  App?: {
    openShare?: (
      title: string,
      url: string,
      imageUrl: string,
      summary: string,
      done: () => void,
    ) => void
  }
}

const toRecord = (data: ShareData) => ({
  ...data,
  url: data.url ?? data.shareUrl,
  summary: data.digest,
  imageUrl: data.imageUrl ?? data.imgUrl,
})

/** Apple's web views take messages, all others calls; answers whether there was anyone to tell. */
function tell(method: string, funcName: string, record: object): boolean {
  const { webkit, velmora } = window as MessengerWindow
  const handler = ZQ ? undefined : webkit?.messageHandlers?.velmora
  const bridge = ZQ ?? velmora
  if (handler) handler.postMessage({ funcName, arguments: record })
  else if (typeof bridge?.[method] === 'function')
    (bridge[method] as (data: string) => void)(JSON.stringify(record))
  else return false
  return true
}

/** Tells the messenger what its own share entry shall send. */
export const openMessengerShare = (data: ShareData): boolean =>
  tell('initTitleBarRight', 'share', { ...toRecord(data), showAdjustFont: true })

/** Opens the messenger's choice of whom to send it to. */
export function shareByMessenger(data: ShareData): boolean {
  const record = { ...toRecord(data), shareType: data.imgUrl ? 'image-txt' : 'text' }
  if (tell('openShareComponent', 'openShareComponent', record)) return true
  const { App } = window as MessengerWindow
  if (!App?.openShare) return false
  const { title = '', shareUrl = '', imgUrl = '', digest = '' } = data
  App.openShare(title, shareUrl, imgUrl, digest, () => {})
  return true
}
