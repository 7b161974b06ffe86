import { host } from '#host'
import { setLocalStorage } from '../../core/host/localStorage'
import { commentListState } from '../../core/post'
import type { CommentSort } from '../../core/records'

export const CommentSortBy = { NORMAL: 1, HOT: 3 } as const

const STORED_ORDER = 'qz_app_common_comment_sort_hot_data'

export async function resolveCommentSort(): Promise<CommentSort> {
  if (!commentListState.sortBy) {
    const read = await host.getAppStorage(STORED_ORDER)
    const stored = read.ok ? (read.value as { sortBy?: unknown } | null)?.sortBy : undefined
    // The user may have chosen an order meanwhile.
    commentListState.sortBy ??=
      Number(stored) === CommentSortBy.HOT ? CommentSortBy.HOT : CommentSortBy.NORMAL
  }
  return commentListState.sortBy
}

export function storeCommentSort(sortBy: CommentSort): void {
  // A second copy: the next post requests its comments before it can read the app's storage.
  setLocalStorage('predetailcommentSortBy', sortBy)
  void host.setAppStorage(STORED_ORDER, { sortBy })
}
