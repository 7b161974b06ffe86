/*
 * Prepares share data for other apps by filling in a default picture, marking the link and
 * simplifying mentions.
 */
import { getStaticBaseUrl } from '../../core/env'
import type { ShareData } from '../../core/host/slots'
import { mentionMarker } from '../../core/text/contentMarkers'

const mentions = new RegExp(mentionMarker.source, 'g')

/** Completes the data in place. Mentions become plain text: other apps would show their markup. */
export function normalizeShareData(data: ShareData): void {
  data.imgUrl ||= `${getStaticBaseUrl()}/qz/h5/common/shareDefault.png`
  // `/a?b=1` becomes `/a?b=1&isShare=1`. A second call would append the mark again.
  if (data.shareUrl) data.shareUrl += `${data.shareUrl.includes('?') ? '&' : '?'}isShare=1`
  if (data.digest) data.digest = data.digest.replace(mentions, '@$1$3')
}

export function toHostShare(shareData: ShareData) {
  // The copy keeps the caller's link unmarked.
  const data = { ...shareData }
  normalizeShareData(data)
  const { title = '', digest = '', shareUrl = '', imgUrl = '' } = data
  return { title, digest, shareUrl, imgUrl }
}
