import type { FeedFilter } from '../../content/feedPage/useFeedFilter'
import type { Group, PostCardItem } from '../../core/records'
import { truncateDecimals } from '../../core/text/numbers'
import type { GroupPostListRequest } from './api'

/** Circles count in units of ten thousand in both languages; cut, so as never to claim too much. */
export function formatGroupCount(count: number): string {
  if (!(count >= 10000)) return String(count || 0)
  return `${count % 10000 ? truncateDecimals((count / 10000).toFixed(4), 1) : count / 10000}万`
}

/** Nobody joins a private circle from its page; its members may still leave there. */
export const hasJoinButton = ({ groupType, isJoined }: Group): boolean =>
  Boolean(groupType) && (groupType !== 'PRIVATE' || Boolean(isJoined))

/** The page after the post `last`. */
export const groupPostsRequest = (
  groupId: string,
  { category, order }: FeedFilter,
  last: PostCardItem | null,
): GroupPostListRequest => ({
  lastPostTime: last?.creationDate ?? '',
  lastReplyTime: last?.lastCommentDate ?? '',
  lastPostId: last?.postId ?? '',
  limit: 20,
  groupId,
  categoryId: category,
  orderBy: order || 'LAST_REPLY',
})
