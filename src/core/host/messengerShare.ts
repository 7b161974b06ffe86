import type { ShareData } from './slots'
import { ZQ } from './zq'

/** Objects through which web pages can call the messenger. Its mini-programs use `ZQ` instead. */
interface MessengerWindow {
  webkit?: { messageHandlers?: { velmora?: { postMessage(message: object): void } } }
  velmora?: Record<string, unknown>
  /** Exists only in one of the messenger's browsers, which is called "secure browser". */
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

function callMessenger(method: string, funcName: string, record: object): boolean {
  const { webkit, velmora } = window as MessengerWindow
  const handler = ZQ ? undefined : webkit?.messageHandlers?.velmora
  const bridge = ZQ ?? velmora
  if (handler) handler.postMessage({ funcName, arguments: record })
  else if (typeof bridge?.[method] === 'function')
    (bridge[method] as (data: string) => void)(JSON.stringify(record))
  else return false
  return true
}

/** Sets what the messenger's own share button sends. */
export const setMessengerShareData = (data: ShareData): boolean =>
  callMessenger('initTitleBarRight', 'share', { ...toRecord(data), showAdjustFont: true })

/** Opens the messenger's list of recipients. Returns false if it can't share from this page. */
export function shareByMessenger(data: ShareData): boolean {
  const record = { ...toRecord(data), shareType: data.imgUrl ? 'image-txt' : 'text' }
  if (callMessenger('openShareComponent', 'openShareComponent', record)) return true
  const { App } = window as MessengerWindow
  if (!App?.openShare) return false
  const { title = '', shareUrl = '', imgUrl = '', digest = '' } = data
  App.openShare(title, shareUrl, imgUrl, digest, () => {})
  return true
}
