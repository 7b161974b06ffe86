import { retryUntilAnswered } from '../../core/retry/retryUntilLoaded'
import type { Composer } from './composer'
import { loadGroupPostConfig, loadSectionPostConfig } from './configuration'
import { getDraftInfo } from './draftInfo'
import { findKeptPost } from './drafts'
import { openDraft } from './openDraft'

/** The address says where the post belongs: a draft, a topic, a circle or a section. */
export async function initPost(composer: Composer): Promise<void> {
  const { type, id, name, resourceId } = composer.routeQuery
  // At once, as the title begins with it.
  if (type === '0' && name) composer.postTopic = `#${name}#`
  const draftsId = (await findKeptPost(composer)) || composer.routeQuery.draftsId
  if (draftsId) {
    await openDraft(composer, draftsId)
    // Leaving asks whether to save it, as it did before the phone dropped the page.
    if (getDraftInfo(composer).isUndecided && !composer.routeQuery.draftsId) {
      Object.assign(composer, { draftsUUID: '', storedDraft: null, isKept: true })
    }
  } else if (type === '0') await loadSectionPostConfig(composer, resourceId)
  else if (type === '2') {
    await retryUntilAnswered(async () => {
      const isOver = composer.phase === 'finished' || composer.isDataLoaded
      return isOver || loadGroupPostConfig(composer, id)
    })
  } else await loadSectionPostConfig(composer, id)
}
