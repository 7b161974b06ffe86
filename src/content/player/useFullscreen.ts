import { computed, nextTick, onScopeDispose, type Ref, ref, watch } from 'vue'
import { host, hostManagesPages } from '#host'
import { useBackHandler } from '../../components/overlays/useBackHandler'
import { isVideoFullscreen, setVideoFullscreen } from '../../core/navigation'
import { isApp } from '../../core/page/userAgent'
import type { PlayOrPause, QzPlayer } from './types'

interface Options {
  player: QzPlayer
  videoId: () => string
  /** This video lies over the page. */
  isOverPage: () => boolean
  isPlaying: Readonly<Ref<boolean>>
  playOrPause: PlayOrPause
}

/** A phone holds the page upright unless asked; some browsers refuse. */
async function turnToLandscape(): Promise<void> {
  try {
    await (screen.orientation as unknown as { lock(to: string): Promise<void> }).lock('landscape')
  } catch {
    // The reader can still turn the phone.
  }
}

/**
 * The apps turn to landscape and lay the player over the page; a browser's own full screen covers
 * its bars too, and ends with its back key. However it ends (button, back key, a page that goes),
 * nothing of it stays.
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
    // Some web views pause a video that changes its place in the page.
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
