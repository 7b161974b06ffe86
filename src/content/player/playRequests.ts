import { type Ref, ref } from 'vue'
import { host } from '#host'
import type { PlayOrPause, QzPlayer } from './types'

/** Milliseconds. Of several play and pause commands within this time, only the last one runs. */
const DEBOUNCE = 20
const RETRY_PAUSE = 50
const RETRIES = 21

type Controlled = Pick<QzPlayer, 'pause' | 'play'>

interface Options {
  player: Readonly<Ref<Controlled | undefined>>
  announce?: (status: 'play' | 'pause') => void
}

/** Plays and pauses. Waits until the player is loaded, and retries if the browser refuses. */
export function createPlayRequests({ player, announce }: Options) {
  const isPlaying = ref(false)
  let timer = 0
  let waitingRequest: (() => void) | undefined
  /** Changes with each command and each pause, which end the retries of earlier commands. */
  let attempt = 0

  const playOrPause: PlayOrPause = (play, done) => {
    window.clearTimeout(timer)
    waitingRequest = undefined
    timer = window.setTimeout(() => run(play, done), DEBOUNCE)
  }

  function run(play?: boolean, done?: () => void, refusals = 0): void {
    const current = player.value
    if (!current) {
      waitingRequest = () => run(play, done, refusals)
      return
    }
    const target = typeof play === 'boolean' ? play : !isPlaying.value
    announce?.(target ? 'play' : 'pause')
    isPlaying.value = target
    const thisAttempt = ++attempt
    if (target) {
      current.play()?.catch((error: unknown) => {
        if (thisAttempt !== attempt) return
        host.logInfo('video-play-refused', String(error))
        isPlaying.value = false
        if (refusals >= RETRIES) return
        timer = window.setTimeout(() => {
          if (thisAttempt === attempt) run(play, done, refusals + 1)
        }, RETRY_PAUSE + DEBOUNCE)
      })
    } else current.pause()
    done?.()
  }

  return {
    isPlaying,
    playOrPause,
    onPlayerLoaded(): void {
      const run = waitingRequest
      waitingRequest = undefined
      run?.()
    },
    onPlay(): void {
      isPlaying.value = true
    },
    onPause(): void {
      attempt++
      isPlaying.value = false
    },
    stop(): void {
      attempt++
      waitingRequest = undefined
      window.clearTimeout(timer)
    },
  }
}
