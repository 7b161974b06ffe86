/*
 * Turns the filter and the last post shown into the request for the next page; without a last
 * post, the cursor fields are empty strings.
 */
import type { FeedFilter } from '../../content/feedPage/useFeedFilter'
import type { PostCardItem } from '../../core/records'
import type { SubjectPostListRequest } from './api'

/**
 * Sorted by 'replyTime', a last post without a comment date gives an empty lastTime, not its
 * creation date.
 */
export const subjectPostsRequest = (
  subjectId: string,
  { category, order }: FeedFilter,
  last: PostCardItem | null,
): SubjectPostListRequest => ({
  lastTime: (order === 'replyTime' ? last?.lastCommentDate : last?.creationDate) ?? '',
  lastPostId: last?.postId ?? '',
  size: 20,
  generalSubjectId: subjectId,
  generalSubjectCategoryId: category,
  sortBy: order,
  heat: last?.heat ?? '',
})
