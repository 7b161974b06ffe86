import { text } from '../../locales'
import { isMobile } from '../page/userAgent'
import type { CommentRecord } from '../records'
import { appInfo } from '../state/app'

/** What differs between the post pages for current and for older versions of the community app. */
export interface PostRules {
  hasSummaries: boolean
  /** The share button shows how often the post was shared. */
  countsShares: boolean
  /** Shows the group and the special topics that the post belongs to. */
  showsSource: boolean
  /** In basic mode users can only read. If true, comments still show their number of likes. */
  countsLikesInBasicMode: boolean
  /**
   * The comment button opens the composer as soon as the start of the comments is in view. If
   * false, a first tap scrolls them to the top of the screen, and only the next one opens it.
   */
  opensComposerOnceCommentsShow: boolean
  /** If a post is hidden from guests, only moderators and PC site users can copy its comments. */
  protectsHiddenComments: boolean
  /**
   * Each view of a post sends an event and a page view to the analytics service. The one named here
   * is omitted if the post's `isOverViewLimit` is 1.
   */
  unreportedOverLimit: 'event' | 'pageView'
  /** Origin of the service that redirects posts that are only a link. Empty: show the post. */
  linkPostOrigin(): string
  /** Flagged words in a post under review are marked for all users, not only for moderators. */
  marksWordsForAll: boolean
  /** Text beside the author of a comment. */
  commentLabel(comment: CommentRecord): string
}

export const postRules: PostRules = {
  hasSummaries: true,
  countsShares: true,
  showsSource: true,
  countsLikesInBasicMode: false,
  opensComposerOnceCommentsShow: false,
  protectsHiddenComments: true,
  unreportedOverLimit: 'event',
  linkPostOrigin: () => (isMobile() ? '' : appInfo.baseUrl),
  marksWordsForAll: true,
  commentLabel: ({ replyId }) => (replyId ? text('comment.floorInFloor') : ''),
}
