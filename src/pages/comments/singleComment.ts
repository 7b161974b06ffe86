/*
 * Keeps the loaded list in step with a single comment: fetches it again by id, then replaces or
 * removes it, and brings in texts that the user has sent. A new comment reloads the list, while a
 * reply only refreshes the comment it belongs to and scrolls to the reply.
 */
import { StatusCode } from '../../core/env'
import { commentListState, replaceComment, setEmojiData, topic } from '../../core/post'
import type { CommentRecord, Id } from '../../core/records'
import { REMOVED } from '../../core/records/reviewStatus'
import { commentApi } from './api'
import { PAGE_SIZE } from './cursor'
import { isListStale, reloadCommentsFromBottom, reloadCommentsFromTop } from './loadComments'
import {
  changeCommentCounts,
  findLoadedComment,
  indexCommentMasks,
  removeComment,
  spreadOwnMaskStrings,
} from './loadedComments'
import { type NewText, scrollToNewReply } from './scrolling'
import { CommentSortBy } from './sortOrder'

/**
 * 'gone' tells the caller to remove the comment. Undefined means that the request failed, and the
 * list then stays as it is.
 */
async function fetchCommentById(
  commentId: Id,
  { isSpam }: Partial<CommentRecord>,
): Promise<CommentRecord | 'gone' | undefined> {
  const send = isSpam ? commentApi.getWaterListApi : commentApi.getCommentListApi
  const { status, data } = await send({
    postId: commentListState.uuid,
    commentId,
    page: { isNext: 0, pageSize: PAGE_SIZE },
  })
  if (status === StatusCode.COMMENT_GONE) return 'gone'
  if (status !== '0' || !data) return undefined
  setEmojiData(data.emojiData)
  // The answer is a page of comments, so the wanted one is searched for in both of its lists. Ids
  // are compared as strings, so 12 matches "12".
  const found = [...(data.top ?? []), ...(data.list ?? [])].find(
    (comment) => String(comment.commentId) === String(commentId),
  )
  if (!found || found.status === REMOVED) return 'gone'
  indexCommentMasks([found])
  return found
}

export async function refreshComment(commentId: Id, comment?: CommentRecord): Promise<void> {
  const known = comment ?? findLoadedComment(commentId)
  if (!known) return
  // The post can change during the request. The answer would then belong to a list that is no
  // longer loaded.
  const { uuid } = commentListState
  const found = await fetchCommentById(commentId, known)
  if (uuid !== commentListState.uuid || !found) return
  if (found === 'gone') removeComment(commentId)
  else replaceComment(commentId, found)
}

/** Shows a sent text in the list. `target` is the comment or reply that it replies to, if any. */
export async function insertSentComment(
  target: unknown,
  sent: NewText,
  isSilent = false,
): Promise<void> {
  changeCommentCounts(1)
  if (!target) {
    if (commentListState.maskIds.length) {
      // The list shows only certain authors, which could hide the new comment: show all again.
      commentListState.maskIds = []
      isListStale.value = true
    }
    // `isSilent` matters only in the hot order; the reload from the top does not receive it.
    if (commentListState.sortBy === CommentSortBy.HOT)
      await reloadCommentsFromBottom(sent, isSilent)
    else await reloadCommentsFromTop(sent.data)
    return
  }
  const { commentId = '' } = sent
  const { status, data } = await commentApi.getCommentReplyListApi({
    commentId,
    page: { isNext: 0, pageSize: PAGE_SIZE },
    maskIds: commentListState.maskIds,
  })
  // A failed request only skips this step: the comment is refreshed and the scrolling happens
  // either way.
  if (status === '0' && data) spreadOwnMaskStrings({ currentComment: data, topic: topic.value })
  // Must finish before the scrolling, which looks for the new reply inside this comment's row and
  // falls back to the button for more replies.
  await refreshComment(commentId)
  scrollToNewReply(sent)
}
