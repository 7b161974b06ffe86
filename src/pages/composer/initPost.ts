import { retryUntilAnswered } from '../../core/retry/retryUntilLoaded'
import type { Composer } from './composer'
import { loadGroupPostConfig, loadSectionPostConfig } from './configuration'
import { getDraftInfo } from './draftInfo'
import { findAutoSavedDraft } from './drafts'
import { openDraft } from './openDraft'

export async function initPost(composer: Composer): Promise<void> {
  const { type, id, name, resourceId } = composer.routeQuery
  // Set this before loading anything: the title field takes its initial text from it.
  if (type === '0' && name) composer.postTopic = `#${name}#`
  const draftsId = (await findAutoSavedDraft(composer)) || composer.routeQuery.draftsId
  if (draftsId) {
    await openDraft(composer, draftsId)
    // The page stored this draft by itself before a reload. Treat it as unsaved, so that leaving
    // the page still asks whether to save it.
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
