import { ref } from 'vue'
import { isPexa, StatusCode } from '../../core/env'
import { pageCloser } from '../../core/navigation'
import { perfMarkRender } from '../../core/page/perf'
import { untilVisible } from '../../core/page/visibility'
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
  type NewText,
  nudgeCommentScroll,
  recheckScrollDirection,
  scrollCommentsToBottom,
  scrollCommentsToTop,
  scrollToComment,
  scrollToNewComment,
  scrollToNewList,
  scrollTrackingEnabled,
  waitForScrollEnd,
} from './scrolling'
import { CommentSortBy, resolveCommentSort } from './sortOrder'

type CommentResponse = ResponseEnvelope<CommentPageResult>
type Request = (data: CommentPageRequest) => Promise<CommentResponse>

const RETRY = 'getCommentListAction'

let generation = 0
/** The lists don't match the selected post, order or filter: a reload is pending or failed. */
export const isListStale = ref(false)
/** Sort order of the comments on screen. The selected one, `state.sortBy`, may still be loading. */
export const listedSort = ref<CommentSort | null>(null)

/** "author": comments under one name. "nicknames": under all names of the same person. */
export type CommentFilter = 'author' | 'nicknames'
let filter: CommentFilter = 'author'
export function setCommentFilter(chosen: CommentFilter): void {
  filter = chosen
}

/** Call this after a list has loaded: the buttons must match the comments that are on screen. */
export function updateFilterButtons(): void {
  const isFiltered = state.maskIds.length > 0
  listedSort.value = state.sortBy
  isLookOnlyAuthor.value = isFiltered && filter === 'author'
  isMaskStringsView.value = isFiltered && filter === 'nicknames'
}

function begin(isReload: boolean): () => boolean {
  if (isReload) generation++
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

/**
 * Which comments to load. "water" means spam comments, which are collapsed below the normal ones.
 * "start" (the first normal comments, the last ones, or those around a linked one) and "waterEnd"
 * (the last spam comments) replace all loaded comments. The other values extend the list.
 */
type Place = 'start' | 'waterEnd' | 'below' | 'above' | 'waterBelow' | 'waterAbove'
const isAbove = (place: Place) => place === 'above' || place === 'waterAbove'

function choosePage(isReload: boolean): {
  place: Place
  send: Request
  data: CommentPageRequest
} {
  const sortBy = state.sortBy ?? CommentSortBy.NORMAL
  const isUp = !isReload && state.pageParam.isNext === 1
  const isWater = !isReload && (isUp ? state.hasWaterPre : !state.hasNext)
  // The user has jumped to the last spam comments, and scrolled up to the first one. The normal
  // comments are above it, so continue with their last page.
  if (isUp && !isWater && !state.commentList.length) {
    return { place: 'above', send: commentApi.getCommentListUnpin, data: jumpRequest() }
  }
  const list = isReload ? [] : isWater ? state.waterList : state.commentList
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
  const place = isReload || !list.length ? 'start' : isUp ? 'above' : 'below'
  return { place, send: commentApi.getCommentListApi, data }
}

/**
 * Loads the comments after the last one, or those before the first one if `pageParam.isNext` is 1.
 * If `isRefresh` is true or `maskIds` is given, it reloads the list instead. An empty `maskIds`
 * removes the filter. Resolves with undefined if another load is pending or has replaced this one.
 */
export async function loadComments(
  maskIds?: Id[] | null,
  isRefresh = false,
): Promise<CommentResponse | undefined> {
  const isReloadRequested = isRefresh || Boolean(maskIds)
  if (!isReloadRequested && (state.isLoadingComment || state.isFullLoading)) return undefined
  if (maskIds) state.maskIds = maskIds
  // After a failed reload the old list can't be continued, as it has another order or filter.
  const isReload = isReloadRequested || isListStale.value
  const replacesStaleList = isListStale.value && state.commentList.length > 0
  const hidPost = hasEarlierComments.value
  if (isReload) isListStale.value = true
  const isCurrent = begin(isReload)
  state.isLoadingComment = true
  state.isFullLoading = false
  await resolveCommentSort()
  if (!isCurrent()) return undefined

  void nudgeCommentScroll()
  if (isReload) resetWaterList()
  scrollTrackingEnabled.value = false
  const { place, send, data } = choosePage(isReload)
  const response = await send(data)
  if (isAbove(place)) await waitForScrollEnd()
  if (!isCurrent()) return undefined

  if (['0', StatusCode.POST_GONE].includes(response.status)) retryRegistry.delete(RETRY)
  else retryRegistry.set(RETRY, () => isCurrent() && loadComments(maskIds, isRefresh))
  if (state.isFirstLoading) void perfMarkRender('评论渲染')
  const show = () => {
    applyCommentPage(response, place)
    finish()
  }
  if (isAbove(place)) await keepView(show)
  else show()
  // An outdated list was on screen until now, and the user may have scrolled far down in it.
  if (replacesStaleList && response.status === '0') void scrollToNewList(hidPost)
  window.setTimeout(() => {
    scrollTrackingEnabled.value = true
    recheckScrollDirection()
  }, 100)
  return response
}

function applyCommentPage(response: CommentResponse, place: Place): void {
  state.loadingError = ''
  if (response.status === '0') applyPage(response.data ?? ({} as CommentPageResult), place)
  else showFailure(response)
}

function showFailure(response: CommentResponse): void {
  if (response.status !== StatusCode.POST_GONE) {
    toastIfOffline(response)
    state.loadingError = text('comment.commentLoadError')
    return
  }
  state.loadingError = response.message || text('comment.commentLoadError')
  state.hasNext = false
  void closeGonePost(() => (isPexa ? showResponseError(response) : toastIfOffline(response)))
}

/**
 * Tells the user why the post's page closes, and closes it 3 seconds later. If another page covers
 * it by then, both happen after the user has come back.
 */
export async function closeGonePost(tellReason: () => unknown): Promise<void> {
  const isCurrent = begin(false)
  const close = pageCloser()
  do {
    await untilVisible()
    if (!isCurrent()) return
    tellReason()
    await new Promise((resolve) => window.setTimeout(resolve, 3000))
  } while (document.hidden)
  if (isCurrent()) await close()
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
  // Pinned comments are shown only above the first page.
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
    // At the first spam comment, the user can still scroll up to the normal ones.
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
  /**
   * True after a comment was sent. If the reload fails, the message "operation failed" would look
   * as if the comment was not sent.
   */
  isAfterSending?: boolean
  isSilent?: boolean
}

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
  const response = await send(jumpRequest())
  if (!isCurrent()) return false
  if (response.status === '0') {
    state.commentId = ''
    if (place === 'start') resetWaterList()
    applyCommentPage(response, place)
  } else if (isAfterSending) showResponseError(response)
  else showOperationError(response)
  finish()
  return response.status === '0'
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
  const isLoaded = await jump(send, place, settle)
  if (!isLoaded) {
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
