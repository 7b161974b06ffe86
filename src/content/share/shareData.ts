import { getStaticBaseUrl } from '../../core/env'
import type { ShareData } from '../../core/host/slots'
import { mentionMarker } from '../../core/text/contentMarkers'

const mentions = new RegExp(mentionMarker.source, 'g')

/** Completes the data in place for a host, which shows the digest as plain text. */
export function normalizeShareData(data: ShareData): void {
  data.imgUrl ||= `${getStaticBaseUrl()}/qz/h5/common/shareDefault.png`
  if (data.shareUrl) data.shareUrl += `${data.shareUrl.includes('?') ? '&' : '?'}isShare=1`
  if (data.digest) data.digest = data.digest.replace(mentions, '@$1$3')
}

/** What a host gets to see; the given data stays as it is. */
export function toHostShare(shareData: ShareData) {
  const data = { ...shareData }
  normalizeShareData(data)
  const { title = '', digest = '', shareUrl = '', imgUrl = '' } = data
  return { title, digest, shareUrl, imgUrl }
}
