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

/** The comment as it is now; 'gone' only when the answer says so, nothing when there is none. */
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
  const found = [...(data.top ?? []), ...(data.list ?? [])].find(
    (comment) => String(comment.commentId) === String(commentId),
  )
  if (!found || found.status === REMOVED) return 'gone'
  indexCommentMasks([found])
  return found
}

/** Reads a loaded comment anew, and takes it away when it is gone. */
export async function refreshComment(commentId: Id, comment?: CommentRecord): Promise<void> {
  const known = comment ?? findLoadedComment(commentId)
  if (!known) return
  const { uuid } = commentListState
  const found = await fetchCommentById(commentId, known)
  if (uuid !== commentListState.uuid || !found) return
  if (found === 'gone') removeComment(commentId)
  else replaceComment(commentId, found)
}

/** After a comment or reply has been sent: `answered` is what it answers, nothing for the post. */
export async function insertSentComment(
  answered: unknown,
  sent: NewText,
  isSilent = false,
): Promise<void> {
  changeCommentCounts(1)
  if (!answered) {
    if (commentListState.maskIds.length) {
      // The new comment would not be among those that the filter leaves.
      commentListState.maskIds = []
      isListStale.value = true
    }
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
  if (status === '0' && data) spreadOwnMaskStrings({ currentComment: data, topic: topic.value })
  await refreshComment(commentId)
  scrollToNewReply(sent)
}
