/*
 * Builds the moderator's part of the post menu as a list of entries. Entries that do not apply
 * stay in the list with a false `isShow`, so leaving them out is up to the code that shows the
 * list. Labels, icons and colours are worked out from the given post and a few shared refs at the
 * time of the call, so the list has to be built again to show a change. The functions from
 * `moderatorActions` do not use these values: they read the current post again when they run.
 */
import { isPatrolMode, isPendingReview, windowofAdministration } from '../../../core/post'
import type { Post } from '../../../core/records'
import { text } from '../../../locales'
import { openTransferSheet } from '../transfer'
import { togglePatrolMode } from './commentActions'
import {
  deletePostAsAdmin,
  recommendPost,
  toggleCopyWatermark,
  toggleGuestVisible,
  togglePostHotRanking,
  togglePostTop,
  toggleShareable,
  transferPostToReview,
} from './moderatorActions'
import type { MenuItem } from './types'

/**
 * Marks the entries for top, watermark and patrol while they are on. The other switches change
 * their icon instead.
 */
const SWITCHED_ON = '#E87523'

/** The service sends the state of a switch only to moderators who may change it. */
const isOffered = (state: unknown) => typeof state === 'number'

/**
 * Two kinds of test decide on the entries that depend on permissions. A plain action needs its
 * permission to be set, while a switch only needs a number: `top` 0 shows the entry with
 * `detail.top`, `top` 1 shows it with `detail.unTop`, and a missing `top` hides it. Testing a
 * switch for truth would hide it whenever it is off.
 */
export function listModeratorEntries(post: Post): MenuItem[] {
  // With the empty default each permission test fails, so only the patrol entry can remain.
  const { permissions = {}, groupInfo } = post
  // If set, the entries for guest visibility and patrol are hidden.
  const isOfWindow = Boolean(windowofAdministration.value)
  const isHidden = permissions.guest === 1
  const isTop = permissions.top === 1
  // The state comes from the post itself, although `permissions.copyWithWatermarks` decides
  // whether the entry is shown.
  const hasWatermark = post.watermark === 1
  const isBanned = permissions.disableRanking === 1
  const isSharable = permissions.isSharable === 1
  const isPatrol = isPatrolMode.value
  return [
    {
      isShow: permissions.allowRecommended === 1,
      autotest: 'autotest-detail-operation-recommend',
      icon: 'nav-icon-recommend',
      label: text('detail.recommend'),
      fn: recommendPost,
    },
    {
      isShow: !isOfWindow && isOffered(permissions.guest),
      autotest: `autotest-detail-operation-${isHidden ? 'invisibled' : 'invisible'}`,
      icon: isHidden ? 'nav-icon-invisibled' : 'nav-icon-invisible',
      label: isHidden ? text('detail.guest') : text('detail.unguest'),
      colorType: 'stroke',
      fn: toggleGuestVisible,
    },
    {
      isShow: Boolean(permissions.allowTransfer) && groupInfo?.groupType !== 'PRIVATE',
      autotest: 'autotest-detail-operation-transfer',
      icon: 'nav-icon-transfer',
      label: text('detail.transferSection'),
      fn: openTransferSheet,
    },
    {
      isShow: permissions.allowDelete === 1,
      autotest: 'autotest-detail-operation-delete',
      icon: 'nav-icon-del',
      label: text('detail.delete'),
      fn: deletePostAsAdmin,
    },
    {
      isShow: isOffered(permissions.top),
      autotest: `autotest-detail-operation-${isTop ? 'setuntop' : 'settop'}`,
      icon: 'nav-icon-set-top',
      label: isTop ? text('detail.unTop') : text('detail.top'),
      color: isTop ? SWITCHED_ON : undefined,
      fn: togglePostTop,
    },
    {
      isShow: isOffered(permissions.copyWithWatermarks),
      autotest: `autotest-detail-operation-${hasWatermark ? 'uncopywithwatermarks' : 'copywithwatermarks'}`,
      icon: 'nav-icon-watermark',
      label: hasWatermark ? text('detail.unCopyWithWatermarks') : text('detail.copyWithWatermarks'),
      color: hasWatermark ? SWITCHED_ON : undefined,
      fn: toggleCopyWatermark,
    },
    {
      isShow: isOffered(permissions.disableRanking),
      autotest: `autotest-detail-operation-${isBanned ? 'unbanhot' : 'banhot'}`,
      icon: isBanned ? 'nav-icon-ban-hot-active' : 'nav-icon-ban-hot',
      label: isBanned ? text('detail.unBanHot') : text('detail.banHot'),
      fn: togglePostHotRanking,
    },
    {
      isShow: !isPendingReview.value && permissions.allowTransferToReview === 1,
      autotest: 'autotest-detail-operation-approval',
      icon: 'nav-icon-approval',
      label: text('detail.approve'),
      fn: transferPostToReview,
    },
    {
      isShow: isOffered(permissions.isSharable),
      autotest: `autotest-detail-operation-${isSharable ? 'shareable' : 'shareabled'}`,
      icon: isSharable ? 'nav-icon-shareable-new' : 'nav-icon-shareabled',
      label: isSharable ? text('detail.unShareable') : text('detail.shareable'),
      fn: toggleShareable,
    },
    {
      isShow: !isOfWindow,
      autotest: `autotest-detail-operation-${isPatrol ? 'closepatrol' : 'patrol'}`,
      icon: 'nav-icon-patrol',
      label: isPatrol ? text('detail.closePatrol') : text('detail.patrol'),
      color: isPatrol ? SWITCHED_ON : undefined,
      fn: togglePatrolMode,
    },
  ]
}
