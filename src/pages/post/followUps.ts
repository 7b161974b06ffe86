import { postRules } from '#postRules'
import { getRoutePath } from '../../core/page/url'
import { onPostLoaded } from '../../core/post'
import { initAiSummaries } from '../comments'

// Once per document, where other pages show posts as well, and no summaries.
if (postRules.hasSummaries) {
  onPostLoaded(({ uuid }) => {
    if (getRoutePath() === '/index') initAiSummaries(uuid)
  })
}
