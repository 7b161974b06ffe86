/*
 * Decides whether a picture or video is shown, and reads the review permissions from the record
 * that owns it.
 */
import { isAdminMode } from '../../core/post'
import type { CommentAdminPermissions, PostPermissions, ReviewStatus } from '../../core/records'
import { PUBLISHED, REMOVED, WAITS_FOR_REVIEW } from '../../core/records/reviewStatus'
import type { MediaOwner } from '../mediaSlots'

export function isMediaVisible(
  status: ReviewStatus | undefined,
  owner: MediaOwner | null,
): boolean {
  // Must come first, because moderator mode below accepts any other status, even an undefined one.
  if (status === REMOVED) return false
  return (
    isAdminMode.value ||
    status === PUBLISHED ||
    (status === WAITS_FOR_REVIEW && Boolean(owner?.isSelf))
  )
}

export function reviewPermissions(
  owner: MediaOwner | null,
): CommentAdminPermissions | PostPermissions {
  if (!owner) return {}
  // Posts are recognised by their `uuid`. Missing permissions become an empty object, so callers
  // can read fields without a check.
  return ('uuid' in owner ? owner.permissions : owner.adminPermissionVo) ?? {}
}
