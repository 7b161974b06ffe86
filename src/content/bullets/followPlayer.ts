import { postApi } from '../../core/api/postApi'
import { isVideoFullscreen, setVideoFullscreen } from '../../core/navigation'
import { openReportPage } from '../../core/navigation/resultPages'
import { topicUuid } from '../../core/post'
import type { QzPlayer } from '../player/types'
import { httpGetSubtitle } from './loadBullets'
import { BulletScreen } from './screen/BulletScreen'
import type { BulletRecord } from './screen/flight'
import { bulletStateData, findTNumData, flushSentBullets } from './state'

export function initBullet(player: QzPlayer): BulletScreen | null {
  const state = bulletStateData
  const isNew = state.player !== player || !state.qzBullet
  state.player = player
  if (Number(state.currVideoData?.openSubtitles) !== 1) return null
  if (isNew) {
    const layer = document.createElement('div')
    layer.className = 'qz-bullet'
    player.el().appendChild(layer)
    state.qzBullet?.destroy()
    const screen = new BulletScreen({ $el: layer, defaultStyle: { fontSize: '16px' } })
    screen.isPlaying = !player.paused()
    if (!state.showBullet) screen.hide()
    screen.pubsub.on('report', reportBullet)
    state.qzBullet = screen
  }
  // Users can report bullets (comments that fly over the video) only with a `maskId`, the id of the
  // name under which they write. It may load after the player was created.
  state.qzBullet?.setData({ canReport: Boolean(state.maskId) })
  return state.qzBullet
}

const LEAVING_FULLSCREEN = 500

function reportBullet({ id }: BulletRecord): void {
  bulletStateData.player?.pause()
  bulletStateData.qzBullet?.pause()
  const open = () => void openReportPage({ bulletId: id, uuid: topicUuid.value })
  const delay = isVideoFullscreen.value ? LEAVING_FULLSCREEN : 0
  if (delay) setVideoFullscreen(false)
  window.setTimeout(open, delay)
}

const followed = new WeakSet<QzPlayer>()

export function videoEvent(player: QzPlayer): void {
  if (followed.has(player)) return
  followed.add(player)
  const state = bulletStateData
  const second = () => Math.floor(player.currentTime() ?? 0)

  player.on('play', () => {
    state.qzBullet?.play()
    void checkPcClickPlay(player)
  })
  player.on('pause', () => state.qzBullet?.pause())
  player.on('timeupdate', () => {
    if (!state.subtitleData) return
    const now = second()
    state.videoCurrTime = now
    const bullets = findTNumData(state.subtitleData, now)
    // `addArr` ignores bullets while the video is paused. They are added when it continues.
    if (bullets?.length && state.qzBullet?.isPlaying && !state.tempAddArr.includes(now)) {
      state.tempAddArr.push(now)
      state.qzBullet.addArr(bullets.map((bullet) => ({ ...bullet })))
    }
    flushSentBullets(now)
  })
  player.on('seeking', () => {
    void httpGetSubtitle(second())
    state.qzBullet?.clear()
    state.tempAddArr = []
    void checkPcClickPlay(player, 'seeking')
  })
}

const CHECK_INTERVAL = 300
/** Time of the last call to the service, in seconds since the page was opened. 0: none yet. */
let lastCheck = 0

/**
 * Tells the service that the user plays a video, at most once in 5 minutes. Only skipping to the
 * end is always reported.
 */
async function checkPcClickPlay(player: QzPlayer, reason = '') {
  const now = Math.floor(performance.now() / 1000)
  const isAtEnd = Math.floor(player.duration() ?? 0) === Math.floor(player.currentTime() ?? 0)
  const isDue = !lastCheck || now - lastCheck > CHECK_INTERVAL || (isAtEnd && reason === 'seeking')
  if (!isDue) return null
  lastCheck = now
  return postApi.videoCheckPcClickPlay(bulletStateData.videoId)
}
