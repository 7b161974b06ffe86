import { host } from '#host'
import { StatusCode } from '../../../core/env'
import { closePage, navigateTo } from '../../../core/navigation'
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
import { loadComments, updateFilterButtons } from '../loadComments'
import {
  findLoadedComment,
  indexCommentMasks,
  registerCommentEmojis,
  removeComment,
  spreadOwnMaskStrings,
} from '../loadedComments'
import { wantedReplyMaskId } from '../reply/masks'
import type { FloorResult } from './floorResult'

const repliesOf = ({ commentReplyList }: CommentRecord) =>
  Number(commentReplyList?.page?.totalRows) || 0

/** All replies of a comment on a page of their own; what is done there shows here afterwards. */
export async function openFloorPage(comment: CommentRecord): Promise<void> {
  const uuid = topicUuid.value
  const { commentId } = comment
  // A copy: in a browser both pages share one document, and this one still tells what it was.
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
 * The browser has dropped the post while another page was open over it. The lists are back; names and
 * emojis were not kept with them, and what was done to the comment meanwhile is told only now.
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
  const before = findLoadedComment(result?.currentComment?.commentId ?? '')
  if (result && before) await applyFloorResult(result, { ...before })
}

const toast = (message?: string) => message && host.showToastMessage({ message })

export async function applyFloorResult(result: FloorResult, before: CommentRecord): Promise<void> {
  const { res, currentComment, isDelComment, emojiList } = result
  if (res?.status === StatusCode.POST_GONE) {
    toast(res.message)
    await closePage()
    return
  }
  if (isDelComment) {
    removeComment(before.commentId)
    toast(res?.message)
    return
  }
  setEmojiData(emojiList)
  if (!currentComment) return
  if (currentComment.maskStrings) spreadOwnMaskStrings(result)
  replaceComment(before.commentId, currentComment)
  const { listPageInfo, maskIds } = commentListState
  listPageInfo.totalRows += repliesOf(currentComment) - repliesOf(before)
  if (topic.value && result.topic) topic.value.commentCount = result.topic.commentCount
  // It belongs into another list now.
  if (before.isTop !== currentComment.isTop) await loadComments(maskIds, true)
}
