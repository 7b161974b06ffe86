import { commentListState, hasEarlierComments, isPatrolMode } from '../../core/post'
import type { CommentPageResult, Id } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { type CommentFilter, loadComments, setCommentFilter } from './loadComments'
import { scrollToNewList } from './scrolling'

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
  // A list that was opened in its middle hides the post, which comes back above the new one.
  const hidesPost = hasEarlierComments.value
  // The list may be out of sight.
  const answer = await withLoadingSign(loadComments(maskIds, true))
  if (!answer) return answer
  if (answer.status !== '0') showOperationError(answer)
  else if (!isPatrolMode.value) await scrollToNewList(hidesPost)
  return answer
}
