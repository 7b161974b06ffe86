/*
 * Builds the part of the post menu for readers and for the post's author. The list has the same
 * entries in the same order on each call, and `isShow` tells which of them apply. The conditions
 * combine fields of the post with shared refs; the busy refs hide the entries of the author's
 * actions while they are set. As the refs are read during the call, a computed or template that
 * calls this function is updated when they change.
 */
import { currentTopicPlayer } from '../../../content/player/players'
import { sharePost } from '../../../content/share'
import {
  canFavorite,
  canShare,
  isActivityThird,
  isFavorited,
  isLookOnlyAuthor,
  positionCodeField,
  windowofAdministration,
} from '../../../core/post'
import type { Post } from '../../../core/records'
import { openFontSizeSheet } from '../../../core/user/displaySettings'
import { text } from '../../../locales'
import {
  bumpBusy,
  bumpedToday,
  confirmRecruitmentEnd,
  confirmTopicEnded,
  confirmTopicResend,
  confirmTopicTopped,
  endBusy,
  recruitmentEndBusy,
  resendBusy,
} from './authorActions'
import { toggleLookOnlyAuthor } from './commentActions'
import {
  applyPostDeletion,
  copyPostLink,
  openPostReport,
  togglePostFavorite,
} from './readerActions'
import type { MenuItem } from './types'

/**
 * The entries for the author-only view and for favorites have two faces. Each spreads one of two
 * whole objects, so that `autotest`, `icon` and `label` cannot get out of step.
 */
export function listUserEntries(post: Post): MenuItem[] {
  // If set, sharing and the author-only view are hidden, but copying the link still depends on
  // `canShare` alone.
  const isOfWindow = Boolean(windowofAdministration.value)
  const hasPlayer = Boolean(currentTopicPlayer.value)
  const isEnded = post.expireStatus === 2
  // `expireStatus` 2 outweighs `isFinish`: a post with both `isFinish` 1 and `expireStatus` 2
  // counts as ended. Ending and bumping are then hidden, and resending can be shown if
  // `isRepublish` is 1.
  const isRunning = post.isFinish === 1 && !isEnded
  // Swaps two entries of a running post: before the bump there is one with an action, after it one
  // without `fn` that only shows the state. For the latter, `runPostMenuItem` closes the menu and
  // stops.
  const isBumped = bumpedToday(post)
  return [
    {
      isShow: !isOfWindow,
      fn: toggleLookOnlyAuthor,
      ...(isLookOnlyAuthor.value
        ? {
            autotest: 'autotest-detail-operation-viewall',
            icon: 'looked-poster',
            label: text('detail.viewAll'),
          }
        : {
            autotest: 'autotest-detail-operation-lookonlyowner',
            icon: 'nav-icon-look-poster',
            label: text('detail.lookPoster'),
          }),
    },
    {
      isShow: canFavorite.value,
      // Passes the uuid of the post that the list was built for. The default is the current
      // `topicUuid`, which may belong to another post by the time the delayed action runs.
      fn: () => togglePostFavorite(post.uuid),
      ...(isFavorited.value
        ? {
            autotest: 'autotest-detail-operation-favorited',
            icon: 'nav-icon-favorited',
            label: text('detail.favorited'),
          }
        : {
            autotest: 'autotest-detail-operation-favorite',
            icon: 'nav-icon-favorite',
            label: text('detail.favorites'),
          }),
    },
    {
      isShow: !isOfWindow && canShare.value,
      autotest: 'autotest-detail-operation-share',
      icon: 'icon-share',
      label: text('detail.share'),
      fn: sharePost,
    },
    {
      isShow: canShare.value,
      autotest: 'autotest-detail-operation-copy',
      icon: 'nav-icon-copy',
      label: text('detail.copyPath'),
      fn: copyPostLink,
    },
    {
      isShow: !post.isSelf && Boolean(post.isReport),
      autotest: 'autotest-detail-operation-report',
      icon: 'nav-icon-report',
      label: text('detail.report'),
      fn: openPostReport,
    },
    {
      isShow: Boolean(post.isRequestDeletion),
      autotest: 'autotest-detail-operation-applydelete',
      icon: 'nav-icon-report',
      label: text('detail.applyDel'),
      fn: applyPostDeletion,
    },
    {
      isShow: !isActivityThird.value,
      autotest: 'autotest-detail-operation-fontsize',
      icon: 'nav-icon-font',
      label: text('detail.fontSize'),
      fn: openFontSizeSheet,
    },
    {
      isShow: hasPlayer,
      autotest: 'autotest-detail-operation-clarity',
      icon: 'nav-icon-video-clarity',
      label: text('detail.clarity'),
      // The module is loaded on the first use, so opening the menu does not wait for it; later
      // uses get the same loaded module.
      fn: async () => (await import('./videoActions')).openClaritySheet(),
    },
    {
      isShow: hasPlayer,
      autotest: 'autotest-detail-operation-speed',
      icon: 'nav-icon-video-speed',
      label: text('detail.speed'),
      fn: async () => (await import('./videoActions')).openSpeedSheet(),
    },
    {
      isShow:
        !recruitmentEndBusy.value &&
        Boolean(post.isSelf) &&
        Boolean(positionCodeField.value) &&
        !isEnded,
      autotest: 'autotest-detail-operation-recruitmentend',
      icon: 'nav-icon-recruitment-end',
      label: text('detail.recruitmentEnd'),
      fn: confirmRecruitmentEnd,
    },
    {
      isShow: !endBusy.value && isRunning,
      autotest: 'autotest-detail-operation-woaend',
      icon: 'woa-end',
      label: '结束',
      fn: confirmTopicEnded,
    },
    {
      isShow: !resendBusy.value && post.isRepublish === 1 && isEnded,
      autotest: 'autotest-detail-operation-woaresend',
      icon: 'woa-resend',
      label: '重发',
      fn: confirmTopicResend,
    },
    {
      isShow: !bumpBusy.value && !isBumped && isRunning,
      autotest: 'autotest-detail-operation-woatop',
      icon: 'woa-top-post',
      label: '顶帖',
      fn: confirmTopicTopped,
    },
    {
      isShow: isBumped && isRunning,
      autotest: 'autotest-detail-operation-woatoped',
      icon: 'woa-top-post',
      label: '已顶帖',
    },
  ]
}
