import { commentListState } from '../../core/post'
import type { CommentPageResult, Id } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { showWait } from '../../core/requests/showWait'
import { type CommentFilter, loadComments, setCommentFilter } from './loadComments'

/**
 * Shows only what these masks wrote, or everything again for none. The list has one filter, whoever
 * sets it; until it is filtered, its old state and the buttons stay.
 */
export async function filterComments(
  maskIds: Id[],
  by: CommentFilter = 'author',
): Promise<ResponseEnvelope<CommentPageResult> | undefined> {
  setCommentFilter(by)
  commentListState.topLoading = true
  // The list may be out of sight.
  const answer = await showWait(loadComments(maskIds, true))
  if (answer && answer.status !== '0') showOperationError(answer)
  return answer
}
