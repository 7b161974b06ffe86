import { host } from '#host'
import { type PagedList, usePagedList } from '../../components/usePagedList'
import { hideCircleLoading } from '../../core/page/pageLoading'
import { withTimeout } from '../../core/page/withTimeout'
import { setEmojiData } from '../../core/post'
import { prefetchPosts } from '../../core/post/postPreview'
import type { HotCommentItem, HotItem, HotTab } from '../../core/records'
import { early } from '../../core/requests/earlyRequests'
import { isEarlyRequest } from '../../core/requests/earlyResponse'
import { getListLoadStatus } from '../../core/requests/listResult'
import { retryRegistry } from '../../core/retry/retryRegistry'
import type { PermissionKind } from '../../core/state/permission'
import { createUuid } from '../../core/text/ids'
import { hotApi } from './api'
import { hotState } from './state'

type Listed<T> = T & { curUuid: string }

const PAGE_SIZE = 20

/**
 * Response with the post pinned above the click ranking. If the script in the HTML page has already
 * requested that ranking, this request is sent at once too, so that both arrive together.
 */
let earlyPinned = isEarlyRequest(early.hotClicks()) ? hotApi.recommendHotlist() : undefined

function createRanking<T extends HotItem | HotCommentItem>(
  type: HotTab,
): PagedList<Listed<T>, number> {
  return usePagedList(async (from) => {
    const curPage = from ?? 1
    const pinned = type === 'click' ? (earlyPinned ?? hotApi.recommendHotlist()) : undefined
    if (pinned) earlyPinned = undefined
    const answer = await hotApi.get24HourHotComments({ curPage, pageSize: PAGE_SIZE, type })
    // Wait briefly for the pinned post: shown later, it would push down the entries below it.
    if (pinned && answer.status === '0') await withTimeout(showRecommendation(pinned), 300)
    hideCircleLoading()
    const { status, data } = answer
    host.logInfo('hot', {
      currentTab: type,
      status,
      listlength: data?.list?.length,
      time: Math.round(performance.now()),
    })
    if (status !== '0' || !data) return { ...answer, data: undefined }

    const entries = (data.list ?? []) as T[]
    void prefetchPosts(entries)
    if (type === 'comment') setEmojiData(data.emojiData)
    const items = entries.map((entry) => ({ ...entry, curUuid: createUuid() }))
    if (type !== 'comment') return { ...answer, data: { items: items.slice(0, 20), next: null } }
    // Hidden comments can make a page short, so only an empty page ends the list.
    return { ...answer, data: { items, next: items.length ? curPage + 1 : null } }
  })
}

async function showRecommendation(
  request: ReturnType<typeof hotApi.recommendHotlist>,
): Promise<void> {
  const { status, data } = await request
  if (status !== '0') {
    const retry = () => showRecommendation(hotApi.recommendHotlist())
    retryRegistry.set('recommendHotlist', retry)
    return
  }
  hotState.recommendHotData = data ?? {}
  if (data?.postId) void prefetchPosts([data])
}

export const rankings = {
  click: createRanking<HotItem>('click'),
  comment: createRanking<HotCommentItem>('comment'),
  reply: createRanking<HotItem>('reply'),
  technical: createRanking<HotItem>('technical'),
}

/** Comments first, because their response takes longest. */
const loadingOrder = ['comment', 'click', 'reply', 'technical'] as const

export function loadHotLists(): void {
  for (const tab of loadingOrder) {
    void rankings[tab].refresh()
  }
}

/** Keeps comments that are already loaded: reloading them would lose the scroll position. */
export function reloadRankings(): void {
  for (const tab of loadingOrder) {
    if (tab !== 'comment' || !rankings.comment.items.value.length) void rankings[tab].refresh()
  }
}

/**
 * Replaces the default message if a ranking fails to load, except if network, sign-in or permission
 * is missing. Only the page for older apps (`src/legacy`) sets it.
 */
export const hotSlots = { failureText: '' }
export const failureText = (tab: HotTab): string =>
  rankingPermission(tab) === 'timeout' ? hotSlots.failureText : ''

export function rankingPermission(tab: HotTab): PermissionKind {
  const { items, state, failure } = rankings[tab]
  if (items.value.length || state.value === 'loading') return ''
  if (failure.value) return getListLoadStatus(failure.value)
  return state.value === 'end' ? 'nodata' : ''
}
