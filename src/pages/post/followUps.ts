import { postRules } from '#postRules'
import { getRoutePath } from '../../core/page/url'
import { onPostLoaded } from '../../core/post'
import { initAiSummaries } from '../comments'

if (postRules.hasSummaries) {
  onPostLoaded(({ uuid }) => {
    // Other pages in the same document load posts too, but show no summaries.
    if (getRoutePath() === '/index') initAiSummaries(uuid)
  })
}
