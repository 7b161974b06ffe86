import { commentListState, hasEarlierComments, isPatrolMode } from '../../core/post'
import type { CommentPageResult, Id } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { type CommentFilter, loadComments, setCommentFilter } from './loadComments'
import { scrollToNewList } from './scrolling'

/** Shows only comments written under these names (masks). If `maskIds` is empty, shows all. */
export async function filterComments(
  maskIds: Id[],
  by: CommentFilter = 'author',
): Promise<ResponseEnvelope<CommentPageResult> | undefined> {
  setCommentFilter(by)
  commentListState.topLoading = true
  // If the list doesn't start with the first comment, the page hides the post above it. A filtered
  // list starts with its first comment, so the post reappears and pushes the list down.
  const hidesPost = hasEarlierComments.value
  // The list's own loading sign may be out of view, so the page shows another one.
  const answer = await withLoadingSign(loadComments(maskIds, true))
  if (!answer) return answer
  if (answer.status !== '0') showOperationError(answer)
  else if (!isPatrolMode.value) await scrollToNewList(hidesPost)
  return answer
}
