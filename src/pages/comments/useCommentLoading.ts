import {
  computed,
  nextTick,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  onMounted,
  type Ref,
  watch,
} from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { throttle } from '../../core/page/timing'
import { getQueryText } from '../../core/page/url'
import {
  detailScrollTop,
  hasEarlierComments,
  isLookOnlyAuthor,
  isMaskStringsView,
  isPatrolMode,
  isPreview,
  loadTopicDetail,
  commentListState as state,
  topicUuid,
} from '../../core/post'
import { restoreDetailState } from '../../core/post/savedState'
import { completeRestoredLists } from './floor/openFloorPage'
import { loadComments } from './loadComments'
import { loadPatrolList } from './patrol/patrolList'
import { markPlace, noteListMove, onCommentListScroll, type ScrollPosition } from './scrolling'
import { SCROLL_BOX } from './selectors'

export const hasLaterComments = computed(() => {
  if (isPatrolMode.value) return state.patrolHasNext
  return state.showWaterList ? state.hasWaterNext : state.hasNext
})

/** 0 loads what follows, 1 what comes before. */
export function loadCommentSectionPage(isNext: 0 | 1): Promise<unknown> {
  if (state.isLoadingComment) return Promise.resolve()
  if (isPatrolMode.value) return loadPatrolList()
  state.pageParam.isNext = isNext
  return loadComments()
}

/** The post and its comments as they are now, from the first one on. */
export function refreshCommentSection(): Promise<unknown> {
  void loadTopicDetail()
  return isPatrolMode.value ? loadPatrolList(true) : loadComments(null, true)
}

async function startLists(): Promise<void> {
  // A preview by QR code has none.
  if (!topicUuid.value || getQueryText('qrcodeId')) {
    state.isFirstLoading = false
    return
  }
  if (restoreDetailState()) {
    await completeRestoredLists()
    return
  }
  isLookOnlyAuthor.value = false
  isMaskStringsView.value = false
  Object.assign(state, {
    uuid: topicUuid.value,
    maskIds: [],
    topList: [],
    commentList: [],
    waterList: [],
    patrolCommentList: [],
    loadingError: '',
    isFirstLoading: true,
  })
  await loadComments(null, true)
}

/** Keeps the lists filled as the reader scrolls, so that no end is met before it is there. */
export function useCommentLoading(area: Ref<HTMLElement | undefined>): void {
  void startLists()
  let isOnScreen = true
  /** An address may also name another comment of the post that is open already. */
  function followAddress(): void {
    const isOther = state.uuid !== topicUuid.value || Boolean(state.commentId)
    if (isOnScreen && isOther) void startLists()
  }
  watch([topicUuid, () => state.commentId, isPreview], followAddress)

  let box: HTMLElement | null = null

  function loadNearEdge(): void {
    const { isLoadingComment, isFullLoading, isFirstLoading, scrollNotAllowRequest } = state
    if (!box?.clientHeight || state.loadingError) return
    // Where no comments are shown, their end would be near until all are loaded.
    if (!area.value?.clientHeight) return
    if (isLoadingComment || isFullLoading || isFirstLoading || scrollNotAllowRequest) return
    const { scrollTop, clientHeight, scrollHeight } = box
    const reach = clientHeight * 2
    if (hasLaterComments.value && scrollHeight - scrollTop - clientHeight < reach) {
      void loadCommentSectionPage(0)
    } else if (hasEarlierComments.value && scrollTop < reach) void loadCommentSectionPage(1)
  }

  const track = throttle((position: ScrollPosition) => onCommentListScroll(position), 300)
  let lastTop = 0
  function onScroll(): void {
    // The last event may come when the page has gone already, and with it the position.
    if (!box?.isConnected) return
    const { scrollTop, clientHeight, scrollHeight } = box
    detailScrollTop.value = scrollTop
    noteListMove()
    const direction = scrollTop >= lastTop ? 'down' : 'up'
    lastTop = scrollTop
    track({ direction, scrollTop, clientHeight, scrollHeight })
    loadNearEdge()
  }

  onMounted(() => {
    box = area.value?.closest<HTMLElement>(SCROLL_BOX) ?? null
    box?.addEventListener('scroll', onScroll, { passive: true })
    // The text was there before the comments, and may be half read.
    if (box?.scrollTop) onScroll()
  })
  onBeforeUnmount(() => box?.removeEventListener('scroll', onScroll))

  // Under another page of the same document the list waits, and loses its position.
  let restorePlace = () => {}
  onBeforeRouteLeave(() => {
    restorePlace = markPlace()
  })
  onDeactivated(() => {
    isOnScreen = false
  })
  onActivated(() => {
    if (isOnScreen) return
    isOnScreen = true
    if (box) box.scrollTop = lastTop
    restorePlace()
    // Pictures in the texts are drawn anew, and have no height at first.
    window.requestAnimationFrame(() => window.requestAnimationFrame(restorePlace))
    followAddress()
  })
  // A page may end in sight; then no scrolling asks for the next one.
  watch(
    () => state.isLoadingComment || state.isFullLoading || state.scrollNotAllowRequest,
    async (isBusy) => {
      if (isBusy) return
      await nextTick()
      window.setTimeout(loadNearEdge, 100)
    },
  )
}
