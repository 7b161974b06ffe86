import { postRules } from '#postRules'
import { getQueryText } from '../../core/page/url'
import { onPostLoaded } from '../../core/post'
import { loadShareCount } from './shareCount'
import { setupOstrelShare } from './sharePost'

// Once per document: every page that loads a post gets them.
if (postRules.countsShares) onPostLoaded(({ uuid }) => loadShareCount(uuid))
// A preview by QR code is not for sharing.
onPostLoaded(() => {
  if (!getQueryText('qrcodeId')) setupOstrelShare()
})
