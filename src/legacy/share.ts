import type { ShareData } from '../core/host/slots'
import { appBridge } from './bridge/appBridge'

/** The app asks its user where to. */
export const shareThroughApp = ({ shareUrl, imgUrl, digest, title }: ShareData) =>
  appBridge.share({
    shareWebUrl: shareUrl,
    shareImgUrl: imgUrl,
    shareSummary: digest,
    shareTitle: title,
  })
