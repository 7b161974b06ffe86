import { postRules } from '#postRules'
import { onPostLoaded } from '../../core/post'
import { loadShareCount } from './shareCount'
import { setupOstrelShare } from './sharePost'

// Once per document: every page that loads a post gets them.
if (postRules.countsShares) onPostLoaded(({ uuid }) => loadShareCount(uuid))
onPostLoaded(() => setupOstrelShare())
