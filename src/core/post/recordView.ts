import { postRules } from '#postRules'
import { reportPageView, trackViewDetail } from '../analytics/report'
import { getQueryText } from '../page/url'
import { isApp } from '../page/userAgent'
import type { Post } from '../records'
import { addBrowseHistory, completeBrowseHistory } from '../user/readPosts'

/** Tells the statistics of the view, and the list of read posts. */
export function recordView(post: Post): void {
  if (post.sectionId) {
    const hidden = post.isOverViewLimit === 1 && postRules.overLimitHides
    if (hidden !== 'pageView') reportPageView({ path: '/detail', id: post.sectionId })
    const openFrom = getQueryText('openFrom') || undefined
    if (hidden !== 'event') trackViewDetail({ ...post, openFrom })
  }
  if (isApp()) addBrowseHistory({ ...post, url: post.shareUrl, postId: post.uuid })
  else completeBrowseHistory(post)
}
