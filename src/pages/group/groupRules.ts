import type { FeedFilter } from '../../content/feedPage/useFeedFilter'
import type { Group, PostCardItem } from '../../core/records'
import { truncateDecimals } from '../../core/text/numbers'
import type { GroupPostListRequest } from './api'

/** Counts from 10,000 are shown in units of ten thousand, also in English: 12,999 as "1.2万". */
export function formatGroupCount(count: number): string {
  if (!(count >= 10000)) return String(count || 0)
  return `${count % 10000 ? truncateDecimals((count / 10000).toFixed(4), 1) : count / 10000}万`
}

/** Private groups show the button only to members, who use it to leave. */
export const hasJoinButton = ({ groupType, isJoined }: Group): boolean =>
  Boolean(groupType) && (groupType !== 'PRIVATE' || Boolean(isJoined))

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
