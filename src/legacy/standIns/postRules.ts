/*
 * Sets how the older pages show posts, their counts and the labels of comments.
 */
import type { PostRules } from '../../core/post/rules'
import { appInfo } from '../../core/state/app'
import { isEnglish, text } from '../../locales'
import { isLocalPage } from '../localPage'

export const postRules: PostRules = {
  hasSummaries: false,
  countsShares: false,
  showsSource: false,
  countsLikesInBasicMode: true,
  opensComposerOnceCommentsShow: true,
  protectsHiddenComments: false,
  unreportedOverLimit: 'pageView',
  // A local page's own origin is no web address that others could open, so links use `baseUrl`.
  linkPostOrigin: () => (isLocalPage() ? appInfo.baseUrl : window.location.origin),
  marksWordsForAll: false,
  // A missing or zero `floor` gives no label. English places the number inside the text, other
  // languages before it.
  commentLabel({ floor, replyId }) {
    if (!floor) return ''
    if (replyId) return `#${floor} ${text('comment.floorInFloor')}`
    return isEnglish.value ? text('comment.floor', [floor]) : `${floor} ${text('comment.floor')}`
  },
}
