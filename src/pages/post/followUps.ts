import { postRules } from '#postRules'
import { onPostLoaded } from '../../core/post'
import {
  fillCommentSlots,
  initAiSummaries,
  reloadPatrolList as reloadPatrolComments,
} from '../comments'
import MaskStringsNotice from './MaskStringsNotice.vue'
import { reloadPatrolList } from './menu/commentActions'
import { loadShareCount, setupOstrelShare } from './share'

// Once per document: every post that is opened here gets them.
if (postRules.countsShares) onPostLoaded(({ uuid }) => loadShareCount(uuid))
onPostLoaded(() => setupOstrelShare())
if (postRules.hasSummaries) onPostLoaded(({ uuid }) => initAiSummaries(uuid))

fillCommentSlots({ LinkedNicknames: MaskStringsNotice })
reloadPatrolList.value = reloadPatrolComments
