import { computed, nextTick, onScopeDispose, type Ref, ref, watch } from 'vue'
import { host, hostManagesPages } from '#host'
import { useBackHandler } from '../../components/overlays/useBackHandler'
import { isVideoFullscreen, setVideoFullscreen } from '../../core/navigation'
import { isApp } from '../../core/page/userAgent'
import type { PlayOrPause, QzPlayer } from './types'

interface Options {
  player: QzPlayer
  videoId: () => string
  isOverPage: () => boolean
  isPlaying: Readonly<Ref<boolean>>
  playOrPause: PlayOrPause
}

async function turnToLandscape(): Promise<void> {
  try {
    await (screen.orientation as unknown as { lock(to: string): Promise<void> }).lock('landscape')
  } catch {
    // Some browsers refuse. The user can still turn the phone.
  }
}

/**
 * In apps, the player covers the page. In browsers it uses the browser's full screen, which also
 * hides the address bar. Full screen ends with its button, the back key, or when the page closes.
 */
export function useFullscreen(options: Options) {
  const { player, videoId, isOverPage, isPlaying, playOrPause } = options
  const usesPage = hostManagesPages || isApp()
  const isNative = ref(false)
  const isFull = computed(() => (usesPage ? isOverPage() : isNative.value))

  async function setFullscreen(on: boolean): Promise<void> {
    if (!usesPage) {
      try {
        await (on ? player.requestFullscreen() : player.exitFullscreen())
      } catch (error) {
        host.logInfo('video-fullscreen', String(error))
      }
      return
    }
    const play = isPlaying.value
    setVideoFullscreen(on, videoId())
    await nextTick()
    // Some web views pause a video when `QzVideo` moves its element to another parent.
    playOrPause(play)
  }

  if (!usesPage) {
    player.on('fullscreenchange', () => {
      if (isNative.value === player.isFullscreen()) return
      isNative.value = player.isFullscreen()
      isVideoFullscreen.value = isNative.value
      if (isNative.value) void turnToLandscape()
    })
    watch(isVideoFullscreen, (on) => {
      if (!on && isNative.value) void setFullscreen(false)
    })
  }

  useBackHandler(
    () => isFull.value,
    () => void setFullscreen(false),
  )

  function leave(): void {
    if (!isFull.value) return
    if (usesPage) setVideoFullscreen(false)
    else isVideoFullscreen.value = false
  }
  window.addEventListener('pagehide', leave)
  onScopeDispose(() => {
    window.removeEventListener('pagehide', leave)
    leave()
  })

  return { isFull, usesPage, setFullscreen }
}
