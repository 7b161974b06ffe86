import { postRules } from '#postRules'
import { getQueryText } from '../../core/page/url'
import { onPostLoaded } from '../../core/post'
import { loadShareCount } from './shareCount'
import { setupOstrelShare } from './sharePost'

if (postRules.countsShares) onPostLoaded(({ uuid }) => loadShareCount(uuid))
// With `qrcodeId` in the URL, the page shows only a preview of the post, which can't be shared.
onPostLoaded(() => {
  if (!getQueryText('qrcodeId')) setupOstrelShare()
})
