import { watch } from 'vue'
import { host } from '#host'
import { getAppCatch } from '#initAll'
import { isPexa } from '../core/env'
import { onBusPreDetailData } from '../core/host/appBus'
import { nextPagePresetData, setNextPagePresetData } from '../core/navigation/nextPage'
import { afterMount } from '../core/page/afterMount'
import { showNavbarLoading } from '../core/page/pageLoading'
import { perfMark } from '../core/page/perf'
import { getHashQuery, getRoutePath } from '../core/page/url'
import {
  applyTopicDetail,
  initDetailFromQuery,
  reloadDetail,
  topic,
  topicUuid,
  willRedirect,
} from '../core/post'
import type { Post } from '../core/records'
import { REMOVED } from '../core/records/reviewStatus'
import { early } from '../core/requests/earlyRequests'
import { peekEarlyResponse } from '../core/requests/earlyResponse'
import { retryUntilLoaded } from '../core/retry/retryUntilLoaded'

/** The sound of an earlier post ends. */
const resetAppAudio = () =>
  afterMount(async () =>
    (await retryUntilLoaded(() => import('../content/player/appAudio'))).sendAudioEvent({
      status: '',
    }),
  )

/** A post that the opener handed over is shown before its own request returns. */
export function initDetailPackage(): Promise<void> {
  initDetailFromQuery(getHashQuery())
  renderPresetPost()
  // A host may answer only now what the opener has stored.
  watch(nextPagePresetData, () => {
    if (!topic.value) renderPresetPost()
  })
  onBusPreDetailData(onPreDetailData)
  resetAppAudio()
  afterMount(() => retryUntilLoaded(() => import('../content/share/followPosts')))
  return renderEarlyPost()
}

/** The page takes them from there, and asks again for a file that was lost. */
export async function loadComments(): Promise<void> {
  if (getRoutePath() === '/index') await import('../pages/comments')
}

/** What the entry page has asked for is in the first drawing, with no loading view before it. */
async function renderEarlyPost(): Promise<void> {
  if (isPexa || topic.value) return
  const post = await peekEarlyResponse<Post>(early.post(topicUuid.value))
  if (post && !topic.value) renderPresetPost(post)
}

/** Whether the record is this page's post, and one that shows itself instead of another page. */
function checkTopicCache(post?: Partial<Post> | null): post is Post {
  if (!post?.title || post.status === REMOVED || post.uuid !== topicUuid.value) return false
  const isLink = post.fields?.some(({ fieldType }) => fieldType === 'SPECIAL_URL')
  if (isLink) host.logInfo('ckeckTopicCache--链接贴')
  return !isLink && !willRedirect(post)
}

export function renderPresetPost(post?: Partial<Post>): void {
  if (!window.location.href.includes('#/index?uuid=')) return
  const preset = post ?? (nextPagePresetData.value as Partial<Post> | null)
  perfMark('预加载详情主楼数据')
  if (checkTopicCache(preset)) {
    applyTopicDetail({ status: '0', message: 'success', data: preset }, false)
    // Its link may be opened again days later, when it is old or deleted.
    if (!post) void setNextPagePresetData('')
  } else showNavbarLoading()
}

/** The community app gives a page that is open already the next post to show. */
async function onPreDetailData(data: unknown): Promise<void> {
  const post = (data ?? {}) as Partial<Post>
  resetAppAudio()
  host.logInfo('preDetail')
  initDetailFromQuery(post)
  await getAppCatch()
  if (!post.uuid) return
  reloadDetail()
  if (post.title) renderPresetPost(post)
}
