import type { CommentPageCursor, CommentRecord, CommentSort } from '../../core/records'
import { CommentSortBy } from './sortOrder'

interface Place {
  list: CommentRecord[]
  isUp: boolean
  sortBy: CommentSort
  isFiltered: boolean
}

export const PAGE_SIZE = 20

const emptyCursor = {
  firstCreationDate: '',
  lastCreationDate: '',
  firstCommentId: '',
  lastCommentId: '',
  firstCommentHotDegree: '',
  lastCommentHotDegree: '',
}

export function commentCursor({ list, isUp, sortBy, isFiltered }: Place): CommentPageCursor {
  const edge = isUp ? list[0] : list[list.length - 1]
  if (!edge) return { isNext: 0, pageSize: PAGE_SIZE, ...emptyCursor }
  const { createTime, commentId, hotDegree, isSpam } = edge
  const heat = sortBy === CommentSortBy.HOT ? hotDegree : ''
  const end = isUp
    ? { firstCreationDate: createTime, firstCommentId: commentId, firstCommentHotDegree: heat }
    : { lastCreationDate: createTime, lastCommentId: commentId, lastCommentHotDegree: heat }
  // A filtered list also contains spam comments, which come last. To find the position of `edge`,
  // the service must know whether it is one of them.
  const fold = isFiltered ? { [isUp ? 'firstIsSpam' : 'lastIsSpam']: isSpam } : {}
  return { isNext: isUp ? 1 : 0, pageSize: PAGE_SIZE, ...emptyCursor, ...end, ...fold }
}
