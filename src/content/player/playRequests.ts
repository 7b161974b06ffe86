import { type Ref, ref } from 'vue'
import { host } from '#host'
import type { PlayOrPause, QzPlayer } from './types'

/** Milliseconds. Only the last of several quick requests is executed. */
const DEBOUNCE = 20
const RETRY_PAUSE = 50
const RETRIES = 21

type Controlled = Pick<QzPlayer, 'pause' | 'play'>

interface Options {
  player: Readonly<Ref<Controlled | undefined>>
  announce?: (status: 'play' | 'pause') => void
}

/** Plays and pauses on request. Waits until the player is loaded, and retries a refused start. */
export function createPlayRequests({ player, announce }: Options) {
  const isPlaying = ref(false)
  let timer = 0
  let waitingRequest: (() => void) | undefined
  /** Changes with each request and pause, which cancel the retries of an earlier start. */
  let attempt = 0

  const request =
    (refusals: number): PlayOrPause =>
    (play, done) => {
      window.clearTimeout(timer)
      waitingRequest = undefined
      timer = window.setTimeout(() => run(play, done, refusals), DEBOUNCE)
    }

  function run(play: boolean | undefined, done: (() => void) | undefined, refusals: number): void {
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
        timer = window.setTimeout(() => request(refusals + 1)(play, done), RETRY_PAUSE)
      })
    } else current.pause()
    done?.()
  }

  return {
    isPlaying,
    playOrPause: request(0),
    playerCame(): void {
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
