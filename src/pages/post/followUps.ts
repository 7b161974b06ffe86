import { postRules } from '#postRules'
import { loadShareCount, setupOstrelShare } from '../../content/share'
import { onPostLoaded } from '../../core/post'
import { fillCommentSlots, initAiSummaries } from '../comments'
import MaskStringsNotice from './MaskStringsNotice.vue'

// Once per document: every post that is opened here gets them.
if (postRules.countsShares) onPostLoaded(({ uuid }) => loadShareCount(uuid))
onPostLoaded(() => setupOstrelShare())
if (postRules.hasSummaries) onPostLoaded(({ uuid }) => initAiSummaries(uuid))

fillCommentSlots({ LinkedNicknames: MaskStringsNotice })
