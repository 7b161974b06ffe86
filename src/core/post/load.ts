import { watch } from 'vue'
import { host } from '#host'
import { postLoadApi } from '../api/postLoadApi'
import { afterMount } from '../page/afterMount'
import { clearPageFailure, hideNavbarLoading } from '../page/pageLoading'
import { perfMarkRender } from '../page/perf'
import { nextPaint } from '../page/timing'
import { getHashQuery, getQueryText, type Query } from '../page/url'
import type { Id, Post } from '../records'
import { REMOVED } from '../records/reviewStatus'
import type { ResponseEnvelope } from '../requests'
import { dropNulls } from '../requests/dropNulls'
import { toastIfOffline } from '../requests/failureToasts'
import { allowRetries, retryRegistry } from '../retry/retryRegistry'
import { retryUntilLoaded } from '../retry/retryUntilLoaded'
import { isBackNavigation } from '../state/backNavigation'
import { latestOnly } from '../state/latestOnly'
import { networkAvailable } from '../state/network'
import { isGuest } from '../state/session'
import { setCopyProtection } from '../user/copyProtection'
import { commentListState, commentScrollMemoryEnabled } from './commentState'
import { setEmojiData } from './emojis'
import { loadPageMasks } from './masks'
import {
  isPlainBrowser,
  redirectHiddenToGuest,
  redirectSpecialUrl,
  redirectStoreBox,
} from './redirects'
import {
  detailPermission,
  detailPermissionMessage,
  errorKind,
  isFavorited,
  isMaskStringsView,
  isPatrolMode,
  isPreview,
  isTopicLoading,
  onPostReset,
  orderTopicFields,
  resetForPost,
  topic,
  topicFields,
  topicUuid,
} from './screen'

export function initDetailFromQuery(query: Query | Partial<Post>): void {
  const given = query as Query
  const uuid = getQueryText('uuid', given) || getQueryText('boxid', given)
  const qrcodeId = getQueryText('qrcodeId', given)
  if (uuid ? uuid !== topicUuid.value : qrcodeId) resetForPost(uuid)
  isPreview.value = Boolean(getQueryText('isPreview', given) || qrcodeId)
  isPatrolMode.value = false
  isMaskStringsView.value = false
  commentListState.commentId = getQueryText('commentId', given)
  commentListState.pageParam.isNext = 0
  commentScrollMemoryEnabled.value = false
}

watch(() => Number(topic.value?.watermark) > 0, setCopyProtection)

type Answer = ResponseEnvelope<Post>
type FollowUp = (post: Post) => void
const followUps: FollowUp[] = []
let shownPost: Post | undefined

/** Calls `followUp` after each load that counts as a view, and at once if there was one already. */
export function onPostLoaded(followUp: FollowUp): void {
  followUps.push(followUp)
  if (shownPost) followUp(shownPost)
}
afterMount(async () =>
  onPostLoaded((await retryUntilLoaded(() => import('./recordView'))).recordView),
)

// After going back, the browser answers the first requests from its cache. These responses lack the
// user's latest likes and comments, so load the post once more.
if (isBackNavigation) {
  let isStale = true
  afterMount(() =>
    onPostLoaded(() => {
      if (isStale && !isPreview.value) void loadTopicDetail(undefined, false)
      isStale = false
    }),
  )
}

onPostReset(() => {
  allowRetries()
  shownPost = undefined
  retryRegistry.delete('getTopicAction')
})

/** The fields that a user's actions change without a reload. */
function getUserChanges(): string {
  if (!topic.value) return ''
  const { isLike, commentCount, status, lastCommentDate, expireStatus } = topic.value
  return [isLike, commentCount, status, lastCommentDate, expireStatus].join()
}

const loads = latestOnly()

/** Loads the current post, or the preview for a QR code in `query`. `full`: counts as a view. */
export async function loadTopicDetail(query?: Query, full = true): Promise<Answer> {
  const isLatest = loads.start()
  const qrcodeId = query && getQueryText('qrcodeId', query)
  const uuid = topicUuid.value
  const before = getUserChanges()
  const answer = qrcodeId
    ? await postLoadApi.get20PreviewDetail(qrcodeId)
    : await postLoadApi.getTopDetail(uuid)
  if (!isLatest() || uuid !== topicUuid.value) return answer
  // The service may have read the post before it stored the user's like.
  if (before && before !== getUserChanges()) return loadTopicDetail(query, full)
  if (answer.status === '0') detailPermission.value = answer.data?.status === REMOVED ? 'del' : ''
  applyTopicDetail(answer, full)
  if (answer.status !== '0') {
    const isRefused = qrcodeId && detailPermission.value === 'nopermission'
    detailPermissionMessage.value = isRefused ? (answer.message ?? '') : ''
    // The browser was redirected to another page: there is nothing to retry.
    const hasLeft = detailPermission.value === 'needlogin' && isPlainBrowser()
    // If no load has succeeded yet, the retry has to count the view.
    const isFullRetry = full || !shownPost
    if (!hasLeft) retryRegistry.set('getTopicAction', () => loadTopicDetail(query, isFullRetry))
  }
  return answer
}

/** Shows a response. If `full` is false, it counts no view. */
export function applyTopicDetail(answer: Answer, full = true): void {
  if (!networkAvailable.value) toastIfOffline(answer)
  const post = answer.status === '0' ? answer.data : undefined
  // Redirect before any part of the post becomes visible.
  if (post && full && redirectHiddenToGuest(post.isHide, post.shareUrl || undefined)) return
  hideNavbarLoading()
  if (post) {
    clearPageFailure()
    showPost(post)
    if (full) finishLoad(post)
  } else showFailure(answer)
  isTopicLoading.value = false
  perfMarkRender('渲染主楼')
}

function showPost(post: Post): void {
  dropNulls(post)
  for (const media of [post.attachments, post.images, post.videos])
    for (const item of media ?? []) Object.assign(item, { type: 'topic' })
  setEmojiData(post.emojiData)
  if (Array.isArray(post.fields)) {
    topicFields.value = orderTopicFields(post.fields)
    const text = topicFields.value.find(({ fieldType }) => fieldType === 'CONTENT')
    if (text) Object.assign(post, { content: text.fieldValue })
  }
  topic.value = post
  topicUuid.value = post.uuid
  nextPaint().then(() => loadPageMasks(post.author?.maskId))
}

function finishLoad(post: Post): void {
  retryRegistry.delete('getTopicAction')
  detailPermissionMessage.value = ''
  redirectSpecialUrl(post)
  redirectStoreBox(post)
  shownPost = post
  for (const followUp of followUps) followUp(post)
}

function showFailure(answer: Answer): void {
  const kind = errorKind(answer.status)
  host.logError('topicDetailError', answer.status)
  // If only the refresh of a visible post has failed, keep the post. The retry follows by itself.
  if (topic.value && (kind === 'timeout' || kind === 'netWorkError')) return
  topic.value = null
  topicFields.value = []
  detailPermission.value = kind
  if (kind === 'needlogin') redirectHiddenToGuest(true)
}

export function reloadDetail(): void {
  const query = getHashQuery()
  if (getQueryText('qrcodeId', query)) loadTopicDetail(query)
  else if (topicUuid.value) {
    loadTopicDetail()
    addViewCount(topicUuid.value)
  }
}

/** Waits for the next paint, so that further requests do not delay the post's text. */
async function loadPostApi() {
  await nextPaint()
  return (await retryUntilLoaded(() => import('../api/postApi'))).postApi
}

let countedUuid: Id | undefined
async function addViewCount(uuid: Id): Promise<void> {
  // When the network is back, both `retryRegistry` and the error view reload the post.
  if (countedUuid === uuid) return
  countedUuid = uuid
  const { status } = await (await loadPostApi()).addPostViewCount(uuid)
  countedUuid = undefined
  if (status === '0') retryRegistry.delete('addPostViewCount')
  else retryRegistry.set('addPostViewCount', () => addViewCount(uuid))
}

async function loadFavoriteStatus(): Promise<void> {
  const uuid = topicUuid.value
  if (!uuid) return
  const before = isFavorited.value
  const { status, data } = await (await loadPostApi()).getPostFavoritesStatus(uuid)
  // The user has tapped the favourite button or opened another post: the response is outdated.
  if (uuid !== topicUuid.value || isFavorited.value !== before) return
  if (status === '0') isFavorited.value = data?.status === 'FAVORITED'
  else retryRegistry.set('getPostFavoritesStatus', loadFavoriteStatus)
}

watch([isTopicLoading, isGuest, topicUuid], ([loading, guest]) => {
  if (!loading && !guest) loadFavoriteStatus()
})
