/*
 * Creates a video player inside `holder` on mount and turns its events into reactive state and
 * component events. A URL goes through `setVideoUrl` into `videoUrl`, and `load` then either
 * creates the player or gives the existing one a new source. In the second case position, speed
 * and play state wait in `resume` until `loadedmetadata`, where `goOn` applies them. Starting and
 * pausing go through `requests`, which `listen` keeps informed of the player's real events. Work
 * that continues after an `await` checks `isGone`, because the component may have been unmounted
 * meanwhile.
 */
import {
  getCurrentInstance,
  nextTick,
  onBeforeUnmount,
  onMounted,
  type Ref,
  ref,
  shallowRef,
} from 'vue'
import { host } from '#host'
import { sendMediaMessage } from '../../core/host/mediaMessage'
import { isMobile } from '../../core/page/userAgent'
import { watchPageVisibility } from '../../core/page/visibility'
import { onNetworkBack } from '../../core/state/network'
import { setAppAudioStatus } from './appAudio'
import { loadLibrary } from './library'
import { notifyOnlyPlay, useOnlyPlay } from './onlyPlay'
import {
  pauseOtherPlayers,
  registerIndependentPlayer,
  registerPlayer,
  unregisterPlayer,
} from './players'
import { createPlayRequests } from './playRequests'
import { formPlayUrl, sourceType } from './playUrl'
import type { QzPlayer } from './types'

export interface PlayerProps {
  playUrl: string
  autoPlay: boolean
  muted: boolean
  config: Record<string, unknown>
  /**
   * An independent player is registered separately and doesn't pause the other registered players
   * when it starts. It still calls `notifyOnlyPlay`.
   */
  independency: boolean
  /**
   * A preview starts muted, announces no play status, and neither pauses other players nor is
   * paused through `useOnlyPlay`.
   */
  previewMode: boolean
}

export interface PlayerEvents {
  playerReady: [player: QzPlayer]
  play: []
  pause: []
  ended: [player: QzPlayer]
  error: [event: Event]
  timeupdate: [player: QzPlayer]
  fullscreen: [player: QzPlayer]
  exitFullscreen: [player: QzPlayer]
  playerLoadFail: []
}
type Emit = <E extends keyof PlayerEvents>(event: E, ...payload: PlayerEvents[E]) => void

/**
 * What a change of source would lose. It is kept from `load` until the new metadata has arrived.
 */
interface Resume {
  time: number
  speed: number
  play: boolean
}

function createVideoElement(): HTMLVideoElement {
  const element = document.createElement('video')
  element.className = 'video-js'
  const attributes = {
    playsinline: 'true',
    'webkit-playsinline': 'true',
    'x-webkit-airplay': 'allow',
    'x5-video-player-type': 'h5',
    'x5-video-orientation': 'h5',
    'x5-video-player-fullscreen': 'true',
  }
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value)
  return element
}

export function usePlayer(
  holder: Readonly<Ref<HTMLElement | null>>,
  props: Readonly<PlayerProps>,
  emit: Emit,
) {
  // Key of this player in the registries. Outside a component, a new object serves as a key that
  // no other player shares.
  const owner = getCurrentInstance() ?? {}
  const player = shallowRef<QzPlayer>()
  const videoUrl = ref('')
  /** True until the duration and size of the video are known. */
  const isLoading = ref(true)
  /** True once the first frame is loaded. Always false for sounds, which keep their poster. */
  const hasPicture = ref(false)
  const isWaiting = ref(false)
  const hasStarted = ref(false)
  const hasEnded = ref(false)
  const hasFailed = ref(false)
  const isMuted = ref(props.muted || props.previewMode)
  let isGone = false
  let resume: Resume | undefined
  let seekTimer = 0

  // `requests` is declared below because it needs `playerUuid`, so this callback must not run
  // during the call itself. Before a player exists, `!undefined` is true and the pause request is
  // made as well.
  const { playerUuid } = useOnlyPlay(() => {
    if (!props.previewMode && !player.value?.paused()) requests.playOrPause(false)
  })
  const requests = createPlayRequests({
    player,
    announce: (status) => {
      if (!props.previewMode) sendMediaMessage({ type: 'playStatusMng', id: playerUuid, status })
    },
  })
  const { isPlaying, playOrPause } = requests

  /** On phones, a video with sound must not start while the page is hidden. */
  const mayStart = () => isMuted.value || !isMobile() || !document.hidden

  function setVideoUrl(url = props.playUrl): void {
    // The second argument depends on the prop, even if another URL is passed in.
    videoUrl.value = formPlayUrl(url || props.playUrl, props.playUrl.endsWith('play'))
  }

  const source = () => ({
    src: videoUrl.value,
    type: sourceType(videoUrl.value),
    withCredentials: true,
  })

  // Covers the time in which the library loads and `player` is still empty. Without it, a second
  // call would add another video element.
  let creating = false
  async function initVideo(): Promise<void> {
    if (player.value || creating) return
    creating = true
    try {
      const createPlayer = await loadLibrary()
      // The component may have been unmounted during the import. `finally` still resets
      // `creating`.
      if (isGone || !holder.value) return
      const element = createVideoElement()
      holder.value.appendChild(element)
      // `source()` is read after the import, so a URL set meanwhile is used. `props.config` comes
      // last and can override each option above it.
      const created = createPlayer(element, {
        autoplay: false,
        muted: isMuted.value,
        controls: false,
        bigPlayButton: false,
        controlBar: false,
        errorDisplay: false,
        loadingSpinner: false,
        posterImage: false,
        textTrackDisplay: false,
        textTrackSettings: false,
        titleBar: false,
        preload: 'auto',
        loop: false,
        inactivityTimeout: 0,
        sources: [source()],
        techOrder: ['html5'],
        html5: { vhs: { withCredentials: true } },
        ...props.config,
      })
      // Puts the `reset` of this composable on the player, so that whoever receives the player can
      // change its URL and keep the position.
      const ready = Object.assign(created, { reset })
      listen(ready)
      player.value = ready
      // Don't wait for the pause event to update the state: if `loadedmetadata` comes first, its
      // listener would start the video again.
      const pause = () => {
        requests.onPause()
        ready.pause()
      }
      ;(props.independency ? registerIndependentPlayer : registerPlayer)(owner, { pause })
      emit('playerReady', ready)
      requests.onPlayerLoaded()
      // The `autoplay` option is false by default because the start has to pass `mayStart` first.
      if (props.autoPlay && mayStart()) playOrPause(true)
    } catch (error) {
      // After unmounting, a failure concerns nobody: it is neither logged nor emitted.
      if (isGone) return
      host.logError('video-load', String(error))
      requests.stop()
      emit('playerLoadFail')
    } finally {
      creating = false
    }
  }

  function listen(ready: QzPlayer): void {
    ready.on('play', () => {
      // On a slow phone, this event may arrive after another player has paused this one again.
      if (ready.paused()) return
      requests.onPlay()
      hasStarted.value = true
      hasEnded.value = false
      if (!props.previewMode) {
        if (!props.independency) pauseOtherPlayers(owner)
        notifyOnlyPlay(playerUuid)
        setAppAudioStatus('pause')
      }
      emit('play')
    })
    ready.on('pause', () => {
      requests.onPause()
      emit('pause')
    })
    ready.on('ended', () => {
      hasEnded.value = true
      emit('ended', ready)
    })
    ready.on('error', (event) => {
      // An error event without an error object leaves the state unchanged.
      if (!ready.error()) return
      host.logError('video-error', ready.error()?.message)
      hasFailed.value = true
      isWaiting.value = false
      emit('error', event)
    })
    ready.on('loadedmetadata', () => {
      isLoading.value = false
      hasFailed.value = false
      // `goOn` may request playing, so the check of `mayStart` has to follow it: a video with
      // sound that loads on a hidden phone page ends up paused.
      goOn(ready)
      if (!mayStart()) playOrPause(false)
      // On slow phones, the library ignores a play request made before the URL is set.
      else if (isPlaying.value && ready.paused()) playOrPause(true)
      emit('timeupdate', ready)
    })
    ready.on('loadeddata', () => {
      hasPicture.value = source().type !== 'audio/mpeg'
    })
    ready.on('timeupdate', () => emit('timeupdate', ready))
    ready.on('waiting', () => {
      isWaiting.value = true
    })
    for (const event of ['playing', 'seeked', 'pause'] as const) {
      ready.on(event, () => {
        isWaiting.value = false
      })
    }
    ready.on('fullscreenchange', () =>
      emit(document.fullscreenElement ? 'fullscreen' : 'exitFullscreen', ready),
    )
  }

  function goOn(ready: QzPlayer): void {
    // Metadata that arrives without a preceding `load` on an existing player, such as that of the
    // first source, has nothing to restore.
    if (!resume) return
    const { time, speed, play } = resume
    resume = undefined
    // A new source starts at 0 anyway, so no seek is needed for it.
    if (time) ready.currentTime(time)
    ready.playbackRate(speed)
    if (play) playOrPause(true)
    else isWaiting.value = false
  }

  /**
   * Loads `videoUrl`. `goOn` then restores position, speed and play state. While an earlier load is
   * pending, the video is paused: so the play state that was stored for that load is used again.
   */
  async function load(time: number, speed: number): Promise<void> {
    hasFailed.value = false
    if (!videoUrl.value) return
    const ready = player.value
    // `initVideo` reads `videoUrl` itself. Time and speed are dropped, as no earlier playback
    // exists.
    if (!ready) return initVideo()
    resume = { time, speed, play: resume?.play ?? !ready.paused() }
    isWaiting.value = true
    ready.pause()
    await nextTick()
    // The player has been disposed if the component was unmounted during the tick.
    if (isGone) return
    ready.src(source())
  }

  function reset(url: string): void {
    if (!url) return
    // During a pending load the player may already report the new source's position. If a video at
    // 42 s is reset twice in a row, the second call therefore takes 42 from `resume`.
    const time = resume?.time ?? player.value?.currentTime() ?? 0
    const speed = resume?.speed ?? player.value?.playbackRate() ?? 1
    setVideoUrl(url)
    void load(time, speed)
  }

  function setPlayTime(seconds = 0, delay = 100): void {
    // Of several calls in quick succession, the last one wins. With the default delay, seeks less
    // than 100 ms apart become one.
    window.clearTimeout(seekTimer)
    seekTimer = window.setTimeout(() => player.value?.currentTime(seconds), delay)
  }

  function unmute(): void {
    isMuted.value = false
    player.value?.muted(false)
  }

  // Must come before the `load` on mount, which does nothing while `videoUrl` is empty.
  setVideoUrl()
  onMounted(() => void load(0, 1))
  watchPageVisibility({ onHide: () => void (isMobile() && player.value?.pause()) })
  onNetworkBack(() => {
    // Reloads if no metadata has arrived yet. Later interruptions are left to the player, since
    // nothing here sets `isLoading` back to true.
    if (isLoading.value) reset(props.playUrl)
  })
  onBeforeUnmount(() => {
    // Set first, so that a pending `initVideo` or `load` stops instead of using a disposed player.
    isGone = true
    window.clearTimeout(seekTimer)
    requests.stop()
    unregisterPlayer(owner)
    player.value?.dispose()
  })

  return {
    player,
    videoUrl,
    isPlaying,
    isLoading,
    hasPicture,
    isWaiting,
    isMuted,
    hasStarted,
    hasEnded,
    hasFailed,
    playOrPause,
    reset,
    setPlayTime,
    setVideoUrl,
    initVideo,
    unmute,
    load,
  }
}
