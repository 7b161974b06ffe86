/*
 * Builds the entries of the menu for a comment or reply, with one list for readers and one for
 * moderators. Entries that do not apply are still returned, with `isShow` false, but outside admin
 * mode the moderators' list is empty. Conditions and labels are worked out when a list is built,
 * whereas `fn` passes the record on only when the entry is run.
 */
import { postRules } from '#postRules'
import { isAdminMode, isLookOnlyAuthor, topic } from '../../../core/post'
import { appInfo } from '../../../core/state/app'
import { inIframe } from '../../../core/user/user'
import { text } from '../../../locales'
import { isFloorPage } from '../floor/state'
import { commentingAllowed, openReplyComposer } from '../reply/openComposer'
import { copyCommentText } from './copyComment'
import type { CommentMenuItem, CommentOrReply } from './menuState'
import {
  deleteCommentAsAdmin,
  sendCommentToReview,
  toggleCommentRanking,
  toggleCommentTop,
} from './moderatorActions'
import { applyCommentDeletion, reportComment, toggleLookOnlyCommentAuthor } from './readerActions'
import { replyIdOf } from './shownRecord'

const id = (name: string) => `autotest-detail-comment-${name}`

export function listCommentUserActions(record: CommentOrReply): CommentMenuItem[] {
  // Without a loaded post both values are undefined, which leaves copying available.
  const { watermark, isHide } = topic.value ?? {}
  const isFiltered = isLookOnlyAuthor.value
  // All four conditions must hold before copying is withheld. An admin, or a reader inside an
  // iframe, can still copy from a hidden post.
  const isGuarded = postRules.protectsHiddenComments && isHide && !appInfo.isAdmin && !inIframe
  return [
    {
      isShow: commentingAllowed.value,
      autotest: id('replyword'),
      label: text('comment.replyWord'),
      fn: () => openReplyComposer(record),
      isAtOnce: true,
    },
    {
      isShow: !watermark && !isGuarded,
      autotest: id('copy'),
      label: text('comment.copy'),
      fn: () => copyCommentText(record),
    },
    {
      isShow: !record.isSelf && Boolean(record.isReport),
      autotest: id('report'),
      label: text('detail.report'),
      fn: () => reportComment(record),
    },
    {
      isShow: Boolean(record.isRequestDeletion),
      autotest: id('applydelete'),
      label: text('detail.applyDel'),
      fn: () => applyCommentDeletion(record),
    },
    {
      isShow: !replyIdOf(record) && !isFloorPage.value,
      autotest: id(isFiltered ? 'viewall' : 'lookonlyauthor'),
      label: isFiltered ? text('detail.viewAll') : text('detail.lookOnlyAuthor'),
      // While the filter is on, this entry lifts it, whichever comment the menu was opened for.
      fn: () => toggleLookOnlyCommentAuthor(record),
    },
  ]
}

/** The service sends the state of a switch only to moderators who may change it. */
const isOffered = (state: unknown) => typeof state === 'number'

export function listCommentAdminActions(record: CommentOrReply): CommentMenuItem[] {
  if (!isAdminMode.value) return []
  // Without `adminPermissionVo` these four values are undefined, and no entry is shown. A `top` of
  // 0 does show its entry, as 0 is a number. The label depends on the record's own `isTop`
  // instead.
  const { allowDelete, allowTransferToReview, top, hot } = record.adminPermissionVo ?? {}
  const isTop = record.isTop > 0
  // A missing flag becomes NaN, which is not above 0, so the comment counts as not banned.
  const isBanned = Number(record.isDisableRanking) > 0
  return [
    {
      isShow: allowDelete === 1,
      autotest: id('delete'),
      label: text('detail.delete'),
      fn: () => deleteCommentAsAdmin(record),
    },
    {
      isShow: isOffered(top),
      autotest: id(isTop ? 'untop' : 'top'),
      label: isTop ? text('detail.unTop') : text('detail.top'),
      fn: () => toggleCommentTop(record),
    },
    {
      isShow: allowTransferToReview === 1,
      autotest: id('approval'),
      label: text('comment.setReview'),
      fn: () => sendCommentToReview(record),
    },
    {
      isShow: isOffered(hot),
      autotest: id(isBanned ? 'canceldisableranking' : 'setdisableranking'),
      label: isBanned ? text('comment.cancelDisableRanking') : text('comment.setDisableRanking'),
      fn: () => toggleCommentRanking(record),
    },
  ]
}
