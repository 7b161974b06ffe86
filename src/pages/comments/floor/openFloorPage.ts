/*
 * Opens the page with all replies of a comment and brings the changes made there back into the
 * comment list. Normally the result arrives when the navigation resolves. If the browser had
 * discarded the list's page, `completeRestoredLists` reads the missed result instead. Both ways
 * end in `applyFloorResult`, which compares the returned comment with its state before the visit.
 */
import { host } from '#host'
import { StatusCode } from '../../../core/env'
import { navigateTo } from '../../../core/navigation'
import {
  commentListState,
  emojiData,
  replaceComment,
  setEmojiData,
  topic,
  topicUuid,
} from '../../../core/post'
import { withSavedDetail } from '../../../core/post/savedState'
import type { CommentRecord } from '../../../core/records'
import { retryUntilLoaded } from '../../../core/retry/retryUntilLoaded'
import { inIframe } from '../../../core/user/user'
import { text } from '../../../locales'
import { closeGonePost, loadComments, updateFilterButtons } from '../loadComments'
import {
  findLoadedComment,
  indexCommentMasks,
  registerCommentEmojis,
  removeComment,
  spreadOwnMaskStrings,
} from '../loadedComments'
import { wantedReplyMaskId } from '../reply/masks'
import type { FloorResult } from './floorResult'

/**
 * Uses the server's total, not the number of loaded replies, because the list's row count is
 * adjusted by the difference.
 */
const countReplies = ({ commentReplyList }: CommentRecord) =>
  Number(commentReplyList?.page?.totalRows) || 0

export async function openFloorPage(comment: CommentRecord): Promise<void> {
  // Noted before the navigation, as the app may show another post when the result arrives. The
  // result is then dropped.
  const uuid = topicUuid.value
  const { commentId } = comment
  // A copy, because late responses can still change `comment` while the other page is open.
  const before: CommentRecord = JSON.parse(JSON.stringify(comment))
  const result = await withSavedDetail(() =>
    navigateTo<FloorResult>({
      url: '/floor',
      packageName: 'detail',
      query: { commentId, uuid },
      nextPage: {
        currentComment: before,
        topic: topic.value,
        emojiData: emojiData.value,
        maskId: wantedReplyMaskId.value,
      },
      callback: true,
      openIframe: inIframe,
    }),
  )
  if (uuid === topicUuid.value && result) await applyFloorResult(result, before)
}

/**
 * Call this after restoring the comments of a page that the browser had discarded. Adds what is
 * not stored, such as the avatars, and applies the changes that the user has made on the page with
 * all replies of a comment.
 */
export async function completeRestoredLists(): Promise<void> {
  const { topList, commentList, waterList } = commentListState
  const list = [...topList, ...commentList, ...waterList]
  registerCommentEmojis({ list })
  indexCommentMasks(list)
  updateFilterButtons()
  const { readMissedResult } = await retryUntilLoaded(
    () => import('../../../core/navigation/openPage'),
  )
  const result = (await readMissedResult()) as FloorResult | undefined
  // Without a stored result, or if its comment isn't among the restored ones, there is nothing to
  // apply.
  const before = findLoadedComment(result?.currentComment?.commentId ?? '')
  // `applyFloorResult` still reads the old `isTop` and reply total after replacing the comment, so
  // it gets a copy whose fields don't change with the listed object.
  if (result && before) await applyFloorResult(result, { ...before })
}

const toast = (message?: string) => message && host.showToastMessage({ message })

/**
 * The cases are ordered from the widest effect to the narrowest: the post is gone, the comment is
 * gone, the comment has changed.
 */
export async function applyFloorResult(result: FloorResult, before: CommentRecord): Promise<void> {
  const { res, currentComment, isDelComment, emojiList } = result
  // Check this before `isDelComment`, which `closeFloorPage` sets for a deleted post too.
  if (res?.status === StatusCode.POST_GONE) {
    void closeGonePost(() => toast(res.message))
    return
  }
  if (isDelComment) {
    removeComment(before.commentId)
    // A response is present only if the server reported the deletion, and its message gives the
    // reason. Without one, the deletion counts as the user's own successful action.
    toast(res ? res.message : text('detail.operationSucceeded'))
    return
  }
  setEmojiData(emojiList)
  if (!currentComment) return
  if (currentComment.maskStrings) spreadOwnMaskStrings({ currentComment, topic: topic.value })
  replaceComment(before.commentId, currentComment)
  const { listPageInfo, maskIds } = commentListState
  // If the comment went from 3 replies to 5, 30 rows become 32.
  listPageInfo.totalRows += countReplies(currentComment) - countReplies(before)
  // Copied, not adjusted: the other page has already added the change in replies to this count.
  if (topic.value && result.topic) topic.value.commentCount = result.topic.commentCount
  // Pinning or unpinning moves the comment to another list, so the comments are reloaded. Passing
  // the current `maskIds` keeps the filter.
  if (before.isTop !== currentComment.isTop) await loadComments(maskIds, true)
}
