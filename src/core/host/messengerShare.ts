import type { ShareData } from './slots'
import { ZQ } from './zq'

interface MessageHandler {
  postMessage(message: string): void
}
interface MessengerWindow {
  webkit?: { messageHandlers?: Record<string, MessageHandler | undefined> }
}

const toRecord = (data: ShareData) => ({
  ...data,
  url: data.url ?? data.shareUrl,
  summary: data.digest,
  imageUrl: data.imageUrl ?? data.imgUrl,
})

/** Apple's web views take messages, the others calls; answers whether there was anyone to tell. */
function tell(handlerName: string, method: string, record: object): boolean {
  const text = JSON.stringify(record)
  const handler = (window as MessengerWindow).webkit?.messageHandlers?.[handlerName]
  if (handler) handler.postMessage(text)
  else if (typeof ZQ?.[method] === 'function') (ZQ[method] as (data: string) => void)(text)
  else return false
  return true
}

/** Tells the messenger what its own share entry shall send. */
export const openMessengerShare = (data: ShareData): boolean =>
  tell('share', 'initTitleBarRight', { ...toRecord(data), showAdjustFont: true })

/** Opens the messenger's choice of whom to send it to. */
export const shareByMessenger = (data: ShareData): boolean =>
  tell('openShareComponent', 'openShareComponent', {
    ...toRecord(data),
    shareType: data.imgUrl ? 'image-txt' : 'text',
  })
