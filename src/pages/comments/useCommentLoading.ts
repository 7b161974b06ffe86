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
import {
  noteListMove,
  onCommentListScroll,
  rememberPosition,
  type ScrollPosition,
} from './scrolling'
import { SCROLL_BOX } from './selectors'

export const hasLaterComments = computed(() => {
  if (isPatrolMode.value) return state.patrolHasNext
  return state.showWaterList ? state.hasWaterNext : state.hasNext
})

/** 0 loads the page after the last comment, 1 the page before the first one. */
export function loadCommentSectionPage(isNext: 0 | 1): Promise<unknown> {
  if (state.isLoadingComment) return Promise.resolve()
  if (isPatrolMode.value) return loadPatrolList()
  state.pageParam.isNext = isNext
  return loadComments()
}

export function refreshCommentSection(): Promise<unknown> {
  void loadTopicDetail()
  return isPatrolMode.value ? loadPatrolList(true) : loadComments(null, true)
}

async function startLists(): Promise<void> {
  // Previews that were opened with a QR code have no comments.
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

export function useCommentLoading(area: Ref<HTMLElement | undefined>): void {
  void startLists()
  let isOnScreen = true
  /** Reloads the list if another post is shown, or if the URL names another comment of the post. */
  function followAddress(): void {
    const isOther = state.uuid !== topicUuid.value || Boolean(state.commentId)
    if (isOnScreen && isOther) void startLists()
  }
  watch([topicUuid, () => state.commentId, isPreview], followAddress)

  let box: HTMLElement | null = null

  function loadNearEdge(): void {
    const { isLoadingComment, isFullLoading, isFirstLoading, scrollNotAllowRequest } = state
    if (!box?.clientHeight || state.loadingError) return
    // While the comments are hidden, their end is always near, and all pages would load.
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
    // After the page was removed, a last scroll event would report the wrong position.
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
    // The post was shown before the comments, so the user may have scrolled already.
    if (box?.scrollTop) onScroll()
  })
  onBeforeUnmount(() => box?.removeEventListener('scroll', onScroll))

  // While another page covers this one, the list loses its scroll position.
  let restorePlace = () => {}
  onBeforeRouteLeave(() => {
    restorePlace = rememberPosition()
  })
  onDeactivated(() => {
    isOnScreen = false
  })
  onActivated(() => {
    if (isOnScreen) return
    isOnScreen = true
    if (box) box.scrollTop = lastTop
    restorePlace()
    // Images in texts are custom elements. Vue renders them again when the page returns, and they
    // have no height at first: correct the position two frames later.
    window.requestAnimationFrame(() => window.requestAnimationFrame(restorePlace))
    followAddress()
  })
  // If the loaded comments end within the screen, no scroll event would load more.
  watch(
    () => state.isLoadingComment || state.isFullLoading || state.scrollNotAllowRequest,
    async (isBusy) => {
      if (isBusy) return
      await nextTick()
      window.setTimeout(loadNearEdge, 100)
    },
  )
}
