import { nextTick } from 'vue'
import { commentListState, videoField } from '../../core/post'
import type { CommentSort } from '../../core/records'
import { isListStale, loadComments } from './loadComments'
import { scrollToCommentArea } from './scrolling'
import { findPageHeader, findScrollBox, LIST_HEADER } from './selectors'
import { storeCommentSort } from './sortOrder'

export async function changeCommentSort(sortBy: CommentSort): Promise<void> {
  const hasFailed = isListStale.value && !commentListState.isLoadingComment
  if (sortBy === commentListState.sortBy && !hasFailed) return
  commentListState.sortBy = sortBy
  Object.assign(commentListState.pageParam, { curPage: 1, isNext: 0 })
  storeCommentSort(sortBy)
  const box = findScrollBox()
  const header = document.querySelector<HTMLElement>(LIST_HEADER)
  // If the list doesn't start with the first comment, the page hides the post above it. When the
  // post reappears, browsers keep the visible text in place, but not if the scroll position is 0.
  if (box?.scrollTop === 0 && header && header.offsetTop <= 8) box.scrollTop = 1

  commentListState.topLoading = true
  if (!(await loadComments(null, true))) return
  await nextTick()
  if (!box || !header?.isConnected) return
  const { top, bottom } = box.getBoundingClientRect()
  const bar = findPageHeader(Boolean(videoField.value))?.getBoundingClientRect().bottom ?? 0
  const edge = header.getBoundingClientRect().bottom
  if (edge > bottom || edge < Math.max(top, bar)) scrollToCommentArea()
}
