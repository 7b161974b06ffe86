import { commentListState, hasEarlierComments, isPatrolMode } from '../../core/post'
import type { CommentPageResult, Id } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { type CommentFilter, loadComments, setCommentFilter } from './loadComments'
import { scrollToNewList } from './scrolling'

/** Shows only the comments of these masks, or all comments if `maskIds` is empty. */
export async function filterComments(
  maskIds: Id[],
  by: CommentFilter = 'author',
): Promise<ResponseEnvelope<CommentPageResult> | undefined> {
  setCommentFilter(by)
  commentListState.topLoading = true
  // A list that starts in its middle hides the post. The filtered list shows it again.
  const hidesPost = hasEarlierComments.value
  // With a loading sign for the whole page, as the list may be out of view.
  const answer = await withLoadingSign(loadComments(maskIds, true))
  if (!answer) return answer
  if (answer.status !== '0') showOperationError(answer)
  else if (!isPatrolMode.value) await scrollToNewList(hidesPost)
  return answer
}
