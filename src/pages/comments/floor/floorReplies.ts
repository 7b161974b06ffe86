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
export const floorHasNext = ref(true)
export const floorLoadError = ref('')

export const floorReplyList = computed<ReplyRecord[]>(() => {
  const { top, list } = floorComment.value?.commentReplyList ?? {}
  return [...(top ?? []), ...(list ?? [])]
})
export const floorReplyTotal = computed(
  () => Number(floorComment.value?.commentReplyList?.page?.totalRows) || 0,
)

/** The counts when the floor was opened; what is written and deleted here changes both alike. */
let base = { comments: 0, replies: 0 }
export function noteFloorCounts(): void {
  base = { comments: Number(topic.value?.commentCount) || 0, replies: floorReplyTotal.value }
}

function updatePostCount(): void {
  if (isFloorPage.value && topic.value) {
    topic.value.commentCount = base.comments + floorReplyTotal.value - base.replies
  }
}

/** A reply that comes again stands where the new page has it. */
export function mergeReplies(known: ReplyRecord[] = [], page: ReplyRecord[] = []): ReplyRecord[] {
  const ids = new Set(page.map(({ commentReplyId }) => commentReplyId))
  return [...known.filter(({ commentReplyId }) => !ids.has(commentReplyId)), ...page]
}

const GONE: string[] = [StatusCode.POST_GONE, StatusCode.COMMENT_GONE]
type FloorAnswer = ResponseEnvelope<CommentRecord & { emojiList?: EmojiItem[] }>

const loads = latestOnly()
let isLoading = false

/** A refresh begins with the first reply, and wins over a page that is on its way. */
export async function loadFloorReplies(
  isRefresh = false,
  { pageSize = PAGE_SIZE } = {},
): Promise<FloorAnswer | undefined> {
  if (isLoading && !isRefresh) return undefined
  const isLatest = loads.start()
  const last = floorReplyList.value[floorReplyList.value.length - 1]
  const lastCreationDate = isRefresh ? undefined : last?.createTime
  isLoading = true
  floorLoadError.value = ''
  const answer: FloorAnswer = await commentApi.getCommentReplyListApi({
    commentId: floorCommentId.value,
    page: { isNext: 0, pageSize, ...(lastCreationDate && { lastCreationDate }) },
    // Where this page shares the list's document, it must not share its filter.
    maskIds: [],
  })
  if (!isLatest()) return answer
  isLoading = false
  endPageLoading()
  if (answer.status === '0' && answer.data) showReplies(answer.data, isRefresh)
  else showFailure(answer)
  return answer
}

export const loadMoreFloorReplies = () => loadFloorReplies()

function showReplies(answered: CommentRecord & { emojiList?: EmojiItem[] }, isRefresh: boolean) {
  indexCommentMasks([answered])
  setEmojiData(answered.emojiList)
  const replies = answered.commentReplyList
  const known = floorComment.value?.commentReplyList
  if (!isRefresh && replies && known) {
    replies.top = mergeReplies(known.top, replies.top)
    replies.list = mergeReplies(known.list, replies.list)
  }
  floorComment.value = answered
  floorHasNext.value = Boolean(replies?.allowUp)
  updatePostCount()
  syncFloorResult()
}

function showFailure(answer: FloorAnswer): void {
  host.logError('getCommentReplyData 接口异常', answer.status)
  floorLoadError.value = text('comment.commentLoadError')
  if (!GONE.includes(answer.status)) {
    toastIfOffline(answer)
    return
  }
  floorHasNext.value = false
  if (answer.message) floorLoadError.value = answer.message
  void closeFloorPage(true, answer)
}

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
  if (replies.page) replies.page.totalRows = Math.max(0, floorReplyTotal.value - 1)
  updatePostCount()
  syncFloorResult()
}

/** The newest reply stands last, so that one long page brings it along. */
export async function jumpToFloorReply({ data }: { data: Id }): Promise<void> {
  await loadFloorReplies(true, { pageSize: 200 })
  await nextTick()
  window.requestAnimationFrame(() => {
    const box = document.querySelector<HTMLElement>('.more-reply-scroll')
    if (!box) return
    const card = findReply(data, box)
    const isTall = card && card.offsetHeight > box.clientHeight
    const top = isTall
      ? box.scrollTop + card.getBoundingClientRect().top - box.getBoundingClientRect().top
      : box.scrollHeight
    box.scrollTo({ top })
  })
}
