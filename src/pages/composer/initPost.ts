import { retryUntilAnswered } from '../../core/retry/retryUntilLoaded'
import type { Composer } from './composer'
import { loadGroupPostConfig, loadSectionPostConfig } from './configuration'
import { findKeptPost } from './drafts'
import { openDraft } from './openDraft'

/** The address says where the post belongs: a draft, a topic, a circle or a section. */
export async function initPost(composer: Composer): Promise<void> {
  const { type, id, name, resourceId } = composer.routeQuery
  // At once, as the title begins with it.
  if (type === '0' && name) composer.postTopic = `#${name}#`
  const draftsId = composer.routeQuery.draftsId || (await findKeptPost())
  if (draftsId) await openDraft(composer, draftsId)
  else if (type === '0') await loadSectionPostConfig(composer, resourceId)
  else if (type === '2') {
    await retryUntilAnswered(async () => {
      const isOver = composer.phase === 'finished' || composer.isDataLoaded
      return isOver || loadGroupPostConfig(composer, id)
    })
  } else await loadSectionPostConfig(composer, id)
}
