import { type Ref, ref } from 'vue'
import { host } from '#host'
import type { PlayOrPause, QzPlayer } from './types'

/** Of several quick wishes only the last counts. */
const DEBOUNCE = 20
const RETRY_PAUSE = 50
const RETRIES = 21

type Controlled = Pick<QzPlayer, 'pause' | 'play'>

interface Options {
  /** None until the library has come. */
  player: Readonly<Ref<Controlled | undefined>>
  announce?: (status: 'play' | 'pause') => void
}

/** Plays and pauses on request: also before the player is there, and again where it is refused. */
export function createPlayRequests({ player, announce }: Options) {
  /** What was asked for last; the player's own events correct it. */
  const isPlaying = ref(false)
  let timer = 0
  /** Made before there was a player. */
  let waiting: (() => void) | undefined
  /** The request to play whose refusal still matters. */
  let attempt = 0

  const request =
    (refusals: number): PlayOrPause =>
    (play, done) => {
      window.clearTimeout(timer)
      waiting = undefined
      timer = window.setTimeout(() => run(play, done, refusals), DEBOUNCE)
    }

  function run(play: boolean | undefined, done: (() => void) | undefined, refusals: number): void {
    const current = player.value
    if (!current) {
      waiting = () => run(play, done, refusals)
      return
    }
    const target = typeof play === 'boolean' ? play : !isPlaying.value
    announce?.(target ? 'play' : 'pause')
    isPlaying.value = target
    const mine = ++attempt
    if (target) {
      current.play()?.catch((error: unknown) => {
        // Whoever paused meanwhile, or asked anew, does not want this start any more.
        if (mine !== attempt) return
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
    /** The player is there: what was asked for meanwhile happens now. */
    playerCame(): void {
      const run = waiting
      waiting = undefined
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
      waiting = undefined
      window.clearTimeout(timer)
    },
  }
}
