/*
 * Loads and holds the replies of one comment for the page that shows them all. `floorComment` is
 * the shared state: the reply list and the total derive from it, and a loaded page or a removed
 * reply changes it. After each such change the post's comment count is recalculated, and then the
 * result is stored for the page that opened this one. `noteFloorCounts` has to run before the
 * first load, because the recalculation starts from the counts it noted.
 */
import { computed, nextTick, ref } from 'vue'
import { host } from '#host'
import { StatusCode } from '../../../core/env'
import { endPageLoading } from '../../../core/page/pageLoading'
import { floorComment, setEmojiData, topic } from '../../../core/post'
import type { CommentRecord, EmojiItem, Id, ReplyRecord } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { toastIfOffline } from '../../../core/requests/failureToasts'
import { latestOnly } from '../../../core/state/latestOnly'
import { text } from '../../../locales'
import { commentApi } from '../api'
import { PAGE_SIZE } from '../cursor'
import { indexCommentMasks } from '../loadedComments'
import { findReply } from '../selectors'
import { closeFloorPage, syncFloorResult } from './floorResult'
import { isFloorPage } from './state'

export const floorCommentId = ref<Id>('')
/**
 * Starts as true and then follows `allowUp` of the latest response. It becomes false when the
 * comment or its post is gone.
 */
export const floorHasNext = ref(true)
export const floorLoadError = ref('')

/**
 * Pinned replies come first. The last entry of this list supplies the cursor for the next page.
 */
export const floorReplyList = computed<ReplyRecord[]>(() => {
  const { top, list } = floorComment.value?.commentReplyList ?? {}
  return [...(top ?? []), ...(list ?? [])]
})
/**
 * The server's total, which can exceed the number of loaded replies. A missing comment or total
 * counts as 0.
 */
export const floorReplyTotal = computed(
  () => Number(floorComment.value?.commentReplyList?.page?.totalRows) || 0,
)

/**
 * The counts when the page with all replies of a comment opened. The post's comment count includes
 * replies, so it must change with their number.
 */
let initialCounts = { comments: 0, replies: 0 }
/**
 * Call this again whenever the post or the comment is set from outside, as `initFloorPage` does
 * after the post has loaded. Otherwise the differences refer to old counts.
 */
export function noteFloorCounts(): void {
  initialCounts = {
    comments: Number(topic.value?.commentCount) || 0,
    replies: floorReplyTotal.value,
  }
}

/**
 * Calculates from the noted counts instead of adding to the current one, so repeated calls can't
 * count a reply twice. With 10 comments and 3 replies noted, a total of 5 gives 12.
 */
function updatePostCount(): void {
  if (isFloorPage.value && topic.value) {
    topic.value.commentCount =
      initialCounts.comments + floorReplyTotal.value - initialCounts.replies
  }
}

/**
 * A reply in both lists keeps only its new copy, at its position in the new page: "abc" and "bd"
 * give "acbd".
 */
export function mergeReplies(known: ReplyRecord[] = [], page: ReplyRecord[] = []): ReplyRecord[] {
  const ids = new Set(page.map(({ commentReplyId }) => commentReplyId))
  return [...known.filter(({ commentReplyId }) => !ids.has(commentReplyId)), ...page]
}

const GONE: string[] = [StatusCode.POST_GONE, StatusCode.COMMENT_GONE]
type FloorResponse = ResponseEnvelope<CommentRecord & { emojiList?: EmojiItem[] }>

const loads = latestOnly()
let isLoading = false

export async function loadFloorReplies(
  isRefresh = false,
  { pageSize = PAGE_SIZE } = {},
): Promise<FloorResponse | undefined> {
  // A request for more replies gives way to a pending load, but a refresh goes ahead and makes the
  // pending one outdated.
  if (isLoading && !isRefresh) return undefined
  const isLatest = loads.start()
  // The next page continues after the creation time of the last reply shown. A refresh sends no
  // time and so starts from the beginning.
  const last = floorReplyList.value[floorReplyList.value.length - 1]
  const lastCreationDate = isRefresh ? undefined : last?.createTime
  isLoading = true
  floorLoadError.value = ''
  const response: FloorResponse = await commentApi.getCommentReplyListApi({
    commentId: floorCommentId.value,
    page: { isNext: 0, pageSize, ...(lastCreationDate && { lastCreationDate }) },
    // The author filter of the comment list does not apply to the page with all replies.
    maskIds: [],
  })
  // Must come before `isLoading` is cleared: the flag now belongs to the newer load, and clearing
  // it here would let another request start beside that one.
  if (!isLatest()) return response
  isLoading = false
  endPageLoading()
  if (response.status === '0' && response.data) showReplies(response.data, isRefresh)
  else showFailure(response)
  return response
}

/**
 * Takes no arguments, so a value passed by a caller, such as an event, can't be mistaken for
 * `isRefresh`.
 */
export const loadMoreFloorReplies = () => loadFloorReplies()

/**
 * The known replies are merged into the response, which then replaces `floorComment`. The
 * comment's other fields are thus those of the latest response.
 */
function showReplies(comment: CommentRecord & { emojiList?: EmojiItem[] }, isRefresh: boolean) {
  indexCommentMasks([comment])
  setEmojiData(comment.emojiList)
  const replies = comment.commentReplyList
  const known = floorComment.value?.commentReplyList
  if (!isRefresh && replies && known) {
    replies.top = mergeReplies(known.top, replies.top)
    replies.list = mergeReplies(known.list, replies.list)
  }
  // Set this before the calls below, because they read the new total and the new comment from it.
  floorComment.value = comment
  floorHasNext.value = Boolean(replies?.allowUp)
  updatePostCount()
  syncFloorResult()
}

/**
 * Also handles a response with status "0" but no data. Only a deleted comment or post closes the
 * page; after other errors the loaded replies stay and loading can be tried again.
 */
function showFailure(response: FloorResponse): void {
  host.logError('getCommentReplyData 接口异常', response.status)
  floorLoadError.value = text('comment.commentLoadError')
  if (!GONE.includes(response.status)) {
    toastIfOffline(response)
    return
  }
  floorHasNext.value = false
  if (response.message) floorLoadError.value = response.message
  // The first argument is true even if the whole post is gone. `applyFloorResult` tells the cases
  // apart by the response's status.
  void closeFloorPage(true, response)
}

/**
 * Cancelling keeps a late response from filling `floorComment` again. Clearing `isFloorPage` stops
 * `closeFloorPage` from closing the page that is now on screen.
 */
export function leaveFloor(): void {
  loads.cancel()
  isLoading = false
  isFloorPage.value = false
  floorComment.value = null
}

export function removeFloorReply(replyId: Id): void {
  const replies = floorComment.value?.commentReplyList
  if (!replies) return
  const isKept = ({ commentReplyId }: ReplyRecord) => commentReplyId !== replyId
  replies.top = (replies.top ?? []).filter(isKept)
  replies.list = (replies.list ?? []).filter(isKept)
  // No reload follows, so the total is lowered here, and the post's count follows it.
  if (replies.page) replies.page.totalRows = Math.max(0, floorReplyTotal.value - 1)
  updatePostCount()
  syncFloorResult()
}

/** Scrolls to a new reply. It is the last one, so up to 200 replies are loaded to reach it. */
export async function jumpToFloorReply({ data }: { data: Id }): Promise<void> {
  await loadFloorReplies(true, { pageSize: 200 })
  // The new replies must be rendered before their cards can be found and measured.
  await nextTick()
  window.requestAnimationFrame(() => {
    const box = document.querySelector<HTMLElement>('.more-reply-scroll')
    if (!box) return
    const card = findReply(data, box)
    // At the bottom, a card taller than the box would have its beginning cut off, so its top is
    // aligned with the box instead. With `scrollTop` 500, the card at 300 and the box at 100, the
    // target is 700. If the card isn't found, the box scrolls to its end.
    const isTall = card && card.offsetHeight > box.clientHeight
    const top = isTall
      ? box.scrollTop + card.getBoundingClientRect().top - box.getBoundingClientRect().top
      : box.scrollHeight
    box.scrollTo({ top })
  })
}
