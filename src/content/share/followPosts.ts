import { postRules } from '#postRules'
import { getQueryText } from '../../core/page/url'
import { onPostLoaded } from '../../core/post'
import { loadShareCount } from './shareCount'
import { setupOstrelShare } from './sharePost'

if (postRules.countsShares) onPostLoaded(({ uuid }) => loadShareCount(uuid))
// Previews opened by QR code can't be shared.
onPostLoaded(() => {
  if (!getQueryText('qrcodeId')) setupOstrelShare()
})
