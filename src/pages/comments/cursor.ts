import type { CommentPageCursor, CommentRecord, CommentSort } from '../../core/records'
import { CommentSortBy } from './sortOrder'

interface Place {
  /** The loaded comments that the page shall continue; none for a first page. */
  list: CommentRecord[]
  isUp: boolean
  sortBy: CommentSort
  isFiltered: boolean
}

export const PAGE_SIZE = 20

const empty = {
  firstCreationDate: '',
  lastCreationDate: '',
  firstCommentId: '',
  lastCommentId: '',
  firstCommentHotDegree: '',
  lastCommentHotDegree: '',
}

/** Where the next page lies: services continue from the comment at the list's end. */
export function commentCursor({ list, isUp, sortBy, isFiltered }: Place): CommentPageCursor {
  const edge = isUp ? list[0] : list[list.length - 1]
  if (!edge) return { isNext: 0, pageSize: PAGE_SIZE, ...empty }
  const { createTime, commentId, hotDegree, isSpam } = edge
  const heat = sortBy === CommentSortBy.HOT ? hotDegree : ''
  const end = isUp
    ? { firstCreationDate: createTime, firstCommentId: commentId, firstCommentHotDegree: heat }
    : { lastCreationDate: createTime, lastCommentId: commentId, lastCommentHotDegree: heat }
  // One author's comments come folded and unfolded in one list.
  const fold = isFiltered ? { [isUp ? 'firstIsSpam' : 'lastIsSpam']: isSpam } : {}
  return { isNext: isUp ? 1 : 0, pageSize: PAGE_SIZE, ...empty, ...end, ...fold }
}
