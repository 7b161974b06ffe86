/*
 * Carries out what moderators decide about a comment or reply: review, ranking, pinning and
 * deletion. The first three go through `moderate`, whose `apply` step changes the object that
 * `shownRecord` finds, as a reload may have replaced the one the menu was opened for. A reply id
 * on the record selects the request for replies instead of the one for comments. Deletion uses a
 * page of its own and then updates the list or the floor page.
 */
import { lookUpComment } from '../../../core/api/lookUps'
import { openDeletePage, toastPageResult } from '../../../core/navigation/resultPages'
import { commentListState, hasEarlierComments } from '../../../core/post'
import type { CommentRecord, Flag, ReplyRecord, ReviewStatus } from '../../../core/records'
import { PUBLISHED, WAITS_FOR_REVIEW } from '../../../core/records/reviewStatus'
import { text } from '../../../locales'
import { commentApi } from '../api'
import { loadFloorReplies, removeFloorReply } from '../floor/floorReplies'
import { closeFloorPage, syncFloorResult } from '../floor/floorResult'
import { isFloorPage } from '../floor/state'
import { loadComments } from '../loadComments'
import { dropComments, findLoadedComment, removeComment, removeReply } from '../loadedComments'
import { refreshComment } from '../singleComment'
import type { CommentOrReply } from './menuState'
import { moderate } from './moderate'
import { replyIdOf, shownRecord } from './shownRecord'

/** The review buttons on the card depend on `status`, the menu on `allowTransferToReview`. */
function setReview(
  record: CommentOrReply,
  status: ReviewStatus,
  allowTransferToReview: Flag,
): void {
  const shown = shownRecord(record)
  shown.status = status
  // Copies the permissions and changes one of them, so the other menu entries keep their state.
  // This also works if the record had no permissions yet.
  shown.adminPermissionVo = { ...shown.adminPermissionVo, allowTransferToReview }
  void syncFloorResult()
}

export function approveComment(record: CommentOrReply): Promise<void> {
  const replyId = replyIdOf(record)
  return moderate({
    question: text('detail.sureApprove'),
    send: () =>
      replyId
        ? commentApi.replyAuditApprove(replyId)
        : commentApi.commentAuditApprove(record.commentId),
    reload: () => lookUpComment(record.commentId, replyId),
    isChanged: ({ status }) => status === PUBLISHED,
    // The 1 makes the menu offer a new review for the approved text. `sendCommentToReview` sets 0,
    // which hides that entry again.
    apply: () => setReview(record, PUBLISHED, 1),
    toastTime: 1500,
  })
}

export function sendCommentToReview(record: CommentOrReply): Promise<void> {
  const replyId = replyIdOf(record)
  return moderate({
    question: text('comment.sureSetReview'),
    send: () =>
      replyId ? commentApi.replyTurnAudit(replyId) : commentApi.commentTurnAudit(record.commentId),
    reload: () => lookUpComment(record.commentId, replyId),
    isChanged: ({ status }) => status === WAITS_FOR_REVIEW,
    apply: () => setReview(record, WAITS_FOR_REVIEW, 0),
  })
}

export function toggleCommentRanking(record: CommentOrReply): Promise<void> {
  const replyId = replyIdOf(record)
  const isBanned = Number(record.isDisableRanking) === 1
  // Fixed before the question appears, so that request, check and update agree on the target. A
  // flag of 1 gives 0; 0 or a missing flag gives 1.
  const value = isBanned ? 0 : 1
  return moderate({
    question: isBanned
      ? text('comment.sureCanceDisableRanking')
      : text('comment.sureDisableRanking'),
    send: () =>
      replyId
        ? commentApi.replyDisableRanking(replyId, value)
        : commentApi.commentDisableRanking(record.commentId, value),
    reload: () => lookUpComment(record.commentId, replyId),
    isChanged: ({ isDisableRanking }) => Number(isDisableRanking) === value,
    apply() {
      shownRecord(record).isDisableRanking = value
      void syncFloorResult()
    },
  })
}

export function toggleCommentTop(record: CommentOrReply): Promise<void> {
  const replyId = replyIdOf(record)
  const value = record.isTop > 0 ? 0 : 1
  return moderate({
    question: value ? text('comment.sureTop') : text('comment.sureCancelTop'),
    send: () =>
      replyId
        ? commentApi.toTopForReply(replyId, value)
        : commentApi.toTopForComment(record.commentId, value),
    reload: () => lookUpComment(record.commentId, replyId),
    // Compares two booleans, as `>` binds more tightly than `===`. With a `value` of 0, an `isTop`
    // of 0 gives false === false, so the unpinning counts as done.
    isChanged: ({ isTop }) => Number(isTop) > 0 === value > 0,
    async apply() {
      if (replyId) await applyReplyTop(record as ReplyRecord, value)
      else await applyCommentTop(record as CommentRecord, value)
      void syncFloorResult()
    },
  })
}

/**
 * Pinning can be shown by moving the comment, but after unpinning its place among the others is
 * not known here, so the list is loaded again.
 */
async function applyCommentTop(comment: CommentRecord, value: Flag): Promise<void> {
  const shown = shownRecord(comment)
  shown.isTop = value
  if (isFloorPage.value) {
    if (!value) await loadFloorReplies(true)
  } else if (!value) await loadComments(commentListState.maskIds, true)
  else {
    const { topList } = commentListState
    if (topList.some(({ commentId }) => commentId === shown.commentId)) return
    // Takes the comment out of its old list, or it would be shown twice. The `topList` read above
    // stays usable, as it does not contain this comment.
    dropComments([shown.commentId])
    // Pinned comments are shown only above the first page, not while earlier comments are missing.
    if (!hasEarlierComments.value) commentListState.topList = [shown, ...topList]
  }
}

async function applyReplyTop(reply: ReplyRecord, value: Flag): Promise<void> {
  const shown = shownRecord(reply)
  shown.isTop = value
  if (isFloorPage.value) {
    await loadFloorReplies(true)
    return
  }
  const parent = findLoadedComment(reply.commentId)
  const replies = parent?.commentReplyList
  // Unpinning reloads the parent comment. If a reply is pinned whose parent is not loaded, only
  // its flag changes.
  if (!value) await refreshComment(reply.commentId, parent)
  else if (replies) {
    const isOther = ({ commentReplyId }: ReplyRecord) => commentReplyId !== reply.commentReplyId
    replies.list = (replies.list ?? []).filter(isOther)
    // The reply is removed from both lists before it is added, so it appears once. Pinned replies
    // run from oldest to newest: a reply of time 200 goes between those of 100 and 300.
    replies.top = [...(replies.top ?? []).filter(isOther), shown].sort(
      (a, b) => Number(a.createTime) - Number(b.createTime),
    )
  }
}

export async function deleteCommentAsAdmin(record: CommentOrReply): Promise<void> {
  const { commentId } = record
  const replyId = replyIdOf(record)
  // For a reply, the id of its parent comment is sent as `answeredId`, not as `commentId`.
  const result = await openDeletePage({
    deleteContentType: 'commonDeleteType',
    ...(replyId ? { replyId, answeredId: commentId } : { commentId }),
  })
  // On the floor page, deleting the comment itself leaves nothing to show, so that page closes. In
  // the list, `removeComment` also subtracts the replies: a comment with 4 replies lowers the
  // counts by 5.
  toastPageResult(result, '', () => {
    if (isFloorPage.value) {
      if (replyId) removeFloorReply(replyId)
      else void closeFloorPage(true)
    } else if (replyId) removeReply(commentId, replyId)
    else removeComment(commentId)
  })
}
