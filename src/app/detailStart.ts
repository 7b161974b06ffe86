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

const resetAppAudio = () =>
  afterMount(async () =>
    (await retryUntilLoaded(() => import('../content/player/appAudio'))).sendAudioEvent({
      status: '',
    }),
  )

export function initDetailPackage(): Promise<void> {
  initDetailFromQuery(getHashQuery())
  renderPresetPost()
  // The app sends the post that the previous page has stored, maybe too late for the call above.
  watch(nextPagePresetData, () => {
    if (!topic.value) renderPresetPost()
  })
  onBusPreDetailData(onPreDetailData)
  resetAppAudio()
  afterMount(() => retryUntilLoaded(() => import('../content/share/followPosts')))
  return renderEarlyPost()
}

/** Preloads the code of the comments. If that fails, the post page loads it again. */
export async function loadComments(): Promise<void> {
  if (getRoutePath() === '/index') await import('../pages/comments')
}

async function renderEarlyPost(): Promise<void> {
  if (isPexa || topic.value) return
  const post = await peekEarlyResponse<Post>(early.post(topicUuid.value))
  if (post && !topic.value) renderPresetPost(post)
}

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
    // Remove the stored data: the same link may open days later, when the data is outdated.
    if (!post) void setNextPagePresetData('')
  } else showNavbarLoading()
}

/** The community app reuses an open page to show the next post. */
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
