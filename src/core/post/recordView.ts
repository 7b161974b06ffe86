/*
 * Records a view of a post: reports it if the post has a section, then updates the browsing
 * history in the way that suits the app or the browser.
 */
import { postRules } from '#postRules'
import { reportPageView, trackViewDetail } from '../analytics/report'
import { getQueryText } from '../page/url'
import { isApp } from '../page/userAgent'
import type { Post } from '../records'
import { addBrowseHistory, completeBrowseHistory } from '../user/readPosts'

export function recordView(post: Post): void {
  if (post.sectionId) {
    // Names the report to leave out, pageView or event; it is false for posts that are not over
    // the limit, so both are sent.
    const skipped = post.isOverViewLimit === 1 && postRules.unreportedOverLimit
    if (skipped !== 'pageView') reportPageView({ path: '/detail', id: post.sectionId })
    const openFrom = getQueryText('openFrom') || undefined
    if (skipped !== 'event') trackViewDetail({ ...post, openFrom })
  }
  if (isApp()) addBrowseHistory({ ...post, url: post.shareUrl, postId: post.uuid })
  else completeBrowseHistory(post)
}
