/*
 * Hands share data to the app under the bridge's field names.
 */
import { type ShareData, slots } from '../core/host/slots'
import { appBridge } from './bridge/appBridge'

export async function shareThroughApp(data: ShareData = {}): Promise<void> {
  await slots.normalizeShareData(data)
  // Read after the wait, so that changes made to `data` count.
  const { shareUrl, imgUrl, digest, title } = data
  appBridge.share({
    shareWebUrl: shareUrl,
    shareImgUrl: imgUrl,
    shareSummary: digest,
    shareTitle: title,
  })
}
