/*
 * Loads the bullets of the current video into the shared `bulletStateData`, as a timeline keyed by
 * second, and opens the socket that adds new ones to it. The video may change while a request
 * runs, so ids are compared again after the wait.
 */
import { topicUuid } from '../../core/post'
import type { Bullet } from '../../core/records'
import { retryRegistry } from '../../core/retry/retryRegistry'
import { barrageApi } from './api'
import { barrageSocket } from './socket'
import { addToTimeline, bulletStateData, type Timeline } from './state'

/**
 * The video whose request is running, or empty. Seeking calls `httpGetSubtitle` often, and this
 * keeps a second request for the same video from starting.
 */
let loadingVideoId = ''

export async function httpGetSubtitle(startSecond = 0): Promise<void> {
  const { videoId, currVideoData } = bulletStateData
  if (!videoId || Number(currVideoData?.openSubtitles) !== 1 || loadingVideoId === videoId) return
  loadingVideoId = videoId
  const postId = topicUuid.value
  const { message, data } = await barrageApi.getSubtitleNew({ videoId, startSecond, postId })
  // If another video has begun loading meanwhile, the mark belongs to that one and must stay.
  if (loadingVideoId === videoId) loadingVideoId = ''
  if (videoId !== bulletStateData.videoId) return
  if (message !== 'success' || !data) {
    // Checks the video when it runs, as the user may have moved on by then. The old timeline stays
    // in place after a failure.
    const retry = () => videoId === bulletStateData.videoId && httpGetSubtitle(startSecond)
    retryRegistry.set('getSubtitle', retry)
    return
  }

  const { socketUrl, barrageTotal, barrages, config } = data
  bulletStateData.subTittleConfig = config
  if (socketUrl) {
    barrageSocket.init({ wsUrl: socketUrl, videoId })
    barrageSocket.message = receiveBarrage
    if (Number(barrageTotal)) bulletStateData.bulletTotalCount = Number(barrageTotal)
  }
  // Built completely before it is assigned, and replaces the old timeline. A missing `isSelf`, 0
  // and '0' all give `isMy: false`.
  const timeline: Timeline = {}
  for (const [second, bullets] of Object.entries(barrages ?? {}))
    timeline[second] = (bullets ?? []).map((bullet) => ({
      ...bullet,
      isMy: String(bullet.isSelf || 0) !== '0',
      publishMaskId: String(bullet.publishMaskId),
    }))
  bulletStateData.subtitleData = timeline
}

function receiveBarrage(bullet: Bullet): void {
  const { maskId } = bulletStateData
  // `sendBullet` has already shown and counted the user's own comment.
  if (maskId && String(bullet.publishMaskId) === String(maskId)) return
  bulletStateData.bulletTotalCount += 1
  addToTimeline(bullet.videoSec, { ...bullet, isMy: false })
}
