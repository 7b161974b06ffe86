import { text } from '../../locales'
import { isMobile } from '../page/userAgent'
import type { CommentRecord } from '../records'
import { appInfo } from '../state/app'

/** What differs between the post pages of the app's versions; all of it loads after the post. */
export interface PostRules {
  /** Summaries of the post and its comments, written by a machine. */
  hasSummaries: boolean
  /** Buttons tell how often the post was shared. */
  countsShares: boolean
  /** Circle and special topics that the post stands in. */
  namesSource: boolean
  /** Basic mode takes away the button alone. */
  countsLikesInBasicMode: boolean
  /** The comment button opens the composer as soon as comments are in sight. */
  writesWhenCommentsShow: boolean
  /** Comments on a post that guests don't see are copied by moderators alone. */
  guardsHiddenComments: boolean
  /** What is no longer reported of a post that somebody views again and again. */
  overLimitHides: 'event' | 'pageView'
  /** Where a link post leads on from here; nowhere when empty, since phones show it. */
  linkPostOrigin(): string
  /** Every reader of a post in review sees which words were found in its title and fields. */
  marksWordsForAll: boolean
  /** Beside the author of a comment. */
  floorLabel(comment: CommentRecord): string
}

export const postRules: PostRules = {
  hasSummaries: true,
  countsShares: true,
  namesSource: true,
  countsLikesInBasicMode: false,
  writesWhenCommentsShow: false,
  guardsHiddenComments: true,
  overLimitHides: 'event',
  linkPostOrigin: () => (isMobile() ? '' : appInfo.baseUrl),
  marksWordsForAll: true,
  floorLabel: ({ replyId }) => (replyId ? text('comment.floorInFloor') : ''),
}
