import { ref } from 'vue'
import { isPexa, StatusCode } from '../../core/env'
import { pageCloser } from '../../core/navigation'
import { perfMarkRender } from '../../core/page/perf'
import {
  hasEarlierComments,
  isLookOnlyAuthor,
  isMaskStringsView,
  commentListState as state,
} from '../../core/post'
import type { CommentPageRequest, CommentPageResult, CommentSort, Id } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import {
  showOperationError,
  showResponseError,
  toastIfOffline,
} from '../../core/requests/failureToasts'
import { retryRegistry } from '../../core/retry/retryRegistry'
import { text } from '../../locales'
import { commentApi } from './api'
import { commentCursor, PAGE_SIZE } from './cursor'
import {
  dropComments,
  indexCommentMasks,
  registerCommentEmojis,
  spreadPageMaskStrings,
} from './loadedComments'
import {
  keepView,
  listAtRest,
  type NewText,
  nudgeCommentScroll,
  recheckScrollDirection,
  scrollCommentsToBottom,
  scrollCommentsToTop,
  scrollToComment,
  scrollToNewComment,
  scrollToNewList,
  scrollTrackingEnabled,
} from './scrolling'
import { CommentSortBy, resolveCommentSort } from './sortOrder'

type Answer = ResponseEnvelope<CommentPageResult>
type Request = (data: CommentPageRequest) => Promise<Answer>

const RETRY = 'getCommentListAction'

/**
 * Everything that starts the lists anew makes a new generation, and only answers of the latest one
 * are read. So the reader can change the order or the post as fast as they like.
 */
let generation = 0
/** The lists are not what they should be: another post's, another order's, or a failed start's. */
export const isListStale = ref(false)
/** The order of the comments in sight; another one may have been asked for, in vain. */
export const listedSort = ref<CommentSort | null>(null)

/** Whose comments a filter leaves: one author's, or those of somebody's linked nicknames. */
export type CommentFilter = 'author' | 'nicknames'
let filter: CommentFilter = 'author'
export function setCommentFilter(chosen: CommentFilter): void {
  filter = chosen
}

/** The buttons name what the list shows, not what it was asked for. */
export function updateFilterButtons(): void {
  const isFiltered = state.maskIds.length > 0
  listedSort.value = state.sortBy
  isLookOnlyAuthor.value = isFiltered && filter === 'author'
  isMaskStringsView.value = isFiltered && filter === 'nicknames'
}

function begin(startsAnew: boolean): () => boolean {
  if (startsAnew) generation++
  const run = generation
  const { uuid } = state
  return () => run === generation && uuid === state.uuid
}

function finish(): void {
  state.isLoadingComment = false
  state.isFullLoading = false
  state.isFirstLoading = false
  state.topLoading = false
}

function resetWaterList(): void {
  state.hasWaterPre = false
  state.hasNext = true
  state.showWaterList = false
  state.spamCount = 0
  state.hasWaterNext = false
  state.waterList = []
}

const jumpRequest = (): CommentPageRequest => ({
  postId: state.uuid,
  sortBy: state.sortBy ?? CommentSortBy.NORMAL,
  page: { isNext: 0, pageSize: PAGE_SIZE },
  maskIds: state.maskIds,
})

/** What an answer is to the lists: a new beginning, or the continuation of one of them. */
type Place = 'start' | 'waterEnd' | 'below' | 'above' | 'waterBelow' | 'waterAbove'
const isAbove = (place: Place) => place === 'above' || place === 'waterAbove'

/** Which page the present direction asks for, and how it is asked for. */
function choosePage(startsAnew: boolean): {
  place: Place
  send: Request
  data: CommentPageRequest
} {
  const sortBy = state.sortBy ?? CommentSortBy.NORMAL
  const isUp = !startsAnew && state.pageParam.isNext === 1
  const isWater = !startsAnew && (isUp ? state.hasWaterPre : !state.hasNext)
  // Read upwards from the folded comments' end, the others begin with their last page.
  if (isUp && !isWater && !state.commentList.length) {
    return { place: 'above', send: commentApi.getCommentListUnpin, data: jumpRequest() }
  }
  const list = startsAnew ? [] : isWater ? state.waterList : state.commentList
  const isFiltered = state.maskIds.length > 0
  const cursor = commentCursor({ list, isUp, sortBy, isFiltered })
  const data: CommentPageRequest = {
    postId: state.uuid,
    commentId: state.commentId,
    page: { ...state.pageParam, ...cursor },
    sortBy,
    maskIds: state.maskIds,
  }
  if (isWater) {
    return { place: isUp ? 'waterAbove' : 'waterBelow', send: commentApi.getWaterListApi, data }
  }
  const place = startsAnew || !list.length ? 'start' : isUp ? 'above' : 'below'
  return { place, send: commentApi.getCommentListApi, data }
}

/**
 * Loads the next page in the direction of `pageParam.isNext`. A list of masks, the empty one too,
 * or `isRefresh` starts the lists anew. Resolves with nothing when it was not needed any more.
 */
export async function loadComments(
  maskIds?: Id[] | null,
  isRefresh = false,
): Promise<Answer | undefined> {
  const isAsked = isRefresh || Boolean(maskIds)
  if (!isAsked && (state.isLoadingComment || state.isFullLoading)) return undefined
  if (maskIds) state.maskIds = maskIds
  // After a failed start the old list cannot be continued: its order or filter was another one.
  const startsAnew = isAsked || isListStale.value
  const replacesStaleList = isListStale.value && state.commentList.length > 0
  const hidPost = hasEarlierComments.value
  if (startsAnew) isListStale.value = true
  const isCurrent = begin(startsAnew)
  state.isLoadingComment = true
  state.isFullLoading = false
  await resolveCommentSort()
  if (!isCurrent()) return undefined

  void nudgeCommentScroll()
  if (startsAnew) resetWaterList()
  scrollTrackingEnabled.value = false
  const { place, send, data } = choosePage(startsAnew)
  const answer = await send(data)
  if (isAbove(place)) await listAtRest()
  if (!isCurrent()) return undefined

  if (answer.status === '0') retryRegistry.delete(RETRY)
  else retryRegistry.set(RETRY, () => isCurrent() && loadComments(maskIds, isRefresh))
  if (state.isFirstLoading) void perfMarkRender('评论渲染')
  const show = () => {
    applyCommentPage(answer, place)
    finish()
  }
  if (isAbove(place)) await keepView(show)
  else show()
  // A user may have scrolled far down in the old list, which stays on screen after a failure.
  if (replacesStaleList && answer.status === '0') void scrollToNewList(hidPost)
  window.setTimeout(() => {
    scrollTrackingEnabled.value = true
    recheckScrollDirection()
  }, 100)
  return answer
}

function applyCommentPage(answer: Answer, place: Place): void {
  state.loadingError = ''
  if (answer.status === '0') applyPage(answer.data ?? ({} as CommentPageResult), place)
  else showFailure(answer)
}

function showFailure(answer: Answer): void {
  if (answer.status !== StatusCode.POST_GONE) {
    toastIfOffline(answer)
    state.loadingError = text('comment.commentLoadError')
    return
  }
  state.loadingError = answer.message || text('comment.commentLoadError')
  state.hasNext = false
  if (isPexa) showResponseError(answer)
  else toastIfOffline(answer)
  const isCurrent = begin(false)
  const close = pageCloser()
  window.setTimeout(() => {
    if (isCurrent()) void close()
  }, 3000)
}

function applyPage(data: CommentPageResult, place: Place): void {
  const { top, page, spamCount, allowDown, allowUp } = data
  const list = data.list ?? []
  const pinned = top ?? []
  const target = state.commentId
  if (place === 'start' || place === 'waterEnd') {
    isListStale.value = false
    updateFilterButtons()
    state.hasPre = false
    state.commentList = []
    state.topList = []
    state.waterList = []
  }
  if (page) state.listPageInfo = page
  spreadPageMaskStrings(data)

  dropComments(list.map(({ commentId }) => commentId))
  const isWater = place.startsWith('water')
  const name = isWater ? 'waterList' : 'commentList'
  state[name] = isAbove(place) ? list.concat(state[name]) : state[name].concat(list)
  indexCommentMasks(list)

  setEdges(place, Boolean(allowDown), Boolean(allowUp))
  // Pinned comments stand only before the list's very beginning.
  if (pinned.length && !allowDown) {
    dropComments(pinned.map(({ commentId }) => commentId))
    state.topList = pinned
  } else if (state.hasPre || state.hasWaterPre) state.topList = []
  indexCommentMasks(pinned)
  if (spamCount !== undefined) state.spamCount = spamCount
  registerCommentEmojis(data)

  if (target && !isWater) {
    state.commentId = ''
    void scrollToComment({ commentId: target })
  }
}

function setEdges(place: Place, hasBefore: boolean, hasAfter: boolean): void {
  if (place === 'start') {
    state.hasPre = hasBefore
    state.hasNext = hasAfter
  } else if (place === 'below') state.hasNext = hasAfter
  else if (place === 'above') state.hasPre = hasBefore
  else if (place === 'waterBelow') state.hasWaterNext = hasAfter
  else {
    if (place === 'waterEnd') {
      state.hasNext = false
      state.hasWaterNext = hasAfter
    }
    state.hasWaterPre = hasBefore
    // Before the first folded comment stand all the others.
    if (!hasBefore && !state.commentList.length) state.hasPre = true
  }
}

export async function loadWaterList(): Promise<void> {
  state.showWaterList = true
  state.pageParam.isNext = 0
  await loadComments()
  recheckScrollDirection()
}

interface Jump {
  /** Not tapped for: a failure then says only what the service itself has to say. */
  isAfterSending?: boolean
  isSilent?: boolean
}

/** Shows the start or the end of a list; until the answer is there, nothing changes. */
async function jump(
  send: Request,
  place: Place,
  { isAfterSending, isSilent = false }: Jump = {},
): Promise<boolean> {
  if (state.isFullLoading) return false
  const isCurrent = begin(true)
  state.isLoadingComment = isSilent
  state.isFullLoading = !isSilent
  state.pageParam.isNext = 0
  await resolveCommentSort()
  const answer = await send(jumpRequest())
  if (!isCurrent()) return false
  if (answer.status === '0') {
    state.commentId = ''
    if (place === 'start') resetWaterList()
    applyCommentPage(answer, place)
  } else if (isAfterSending) showResponseError(answer)
  else showOperationError(answer)
  finish()
  return answer.status === '0'
}

export async function reloadCommentsFromTop(commentId?: Id): Promise<void> {
  const isAfterSending = commentId !== undefined
  if (!(await jump(commentApi.getCommentListPin, 'start', { isAfterSending }))) return
  window.setTimeout(() => {
    if (commentId) void scrollToComment({ commentId })
    else scrollCommentsToTop()
  })
}

async function jumpToEnd(
  send: Request,
  place: Place,
  settle: Jump & { ms: number; scroll: () => void },
): Promise<void> {
  state.scrollNotAllowRequest = true
  const hasCome = await jump(send, place, settle)
  if (!hasCome) {
    state.scrollNotAllowRequest = false
    return
  }
  window.setTimeout(() => {
    settle.scroll()
    state.scrollNotAllowRequest = false
  }, settle.ms)
}

export const reloadCommentsFromBottom = (target?: NewText, isSilent = false): Promise<void> =>
  jumpToEnd(commentApi.getCommentListUnpin, 'start', {
    ms: 100,
    scroll: () => (target ? scrollToNewComment(target) : scrollCommentsToBottom()),
    isAfterSending: Boolean(target),
    isSilent,
  })

export const reloadWaterListFromBottom = (): Promise<void> =>
  jumpToEnd(commentApi.getWaterListUnpin, 'waterEnd', { ms: 500, scroll: scrollCommentsToBottom })
