/*
 * Lets the user drag along a progress bar to seek. A press captures the pointer, moves pause the
 * video and report the second under the finger, and the release seeks and then continues a video
 * that was playing. `wasPlaying` carries that fact from the first move to `end`.
 */
import { onScopeDispose, type Ref, ref } from 'vue'
import { throttle } from '../../core/page/timing'
import type { PlayOrPause, QzPlayer } from './types'

/** Milliseconds for the player to find the new position before it continues. */
const RESUME_DELAY = 100

interface Options {
  player: Pick<QzPlayer, 'currentTime' | 'pause' | 'paused'>
  duration: Readonly<Ref<number>>
  playOrPause: PlayOrPause
  onMove: (seconds: number) => void
}

export function useScrub({ player, duration, playOrPause, onMove }: Options) {
  const isPressed = ref(false)
  const isScrubbing = ref(false)
  /** Second of the video at the finger's position on the progress bar. */
  const position = ref(0)
  let wasPlaying = false
  let resumeTimer = 0

  function secondAt({ clientX, currentTarget }: PointerEvent): number {
    // Positions outside the bar count as its ends. With `left` 20, `width` 200 and a duration of
    // 120 s, `clientX` 70 gives 0.25 * 120 = 30 s.
    const { left, width } = (currentTarget as Element).getBoundingClientRect()
    return Math.min(1, Math.max(0, (clientX - left) / width)) * duration.value
  }

  function end(): void {
    isScrubbing.value = false
    wasPlaying = false
  }

  const follow = throttle((seconds: number) => {
    // The throttled call may run after the release and would pause the video again.
    if (!isPressed.value) return
    if (!player.paused()) {
      wasPlaying = true
      player.pause()
    }
    isScrubbing.value = true
    position.value = seconds
    onMove(seconds)
  }, 50)

  function pointerdown(event: PointerEvent): void {
    if (event.button > 0) return
    const bar = event.currentTarget as Element
    bar.setPointerCapture(event.pointerId)
    // If the bar is pressed again before the video has continued, `wasPlaying` is kept and the
    // next release continues it.
    window.clearTimeout(resumeTimer)
    isPressed.value = true
  }

  function pointermove(event: PointerEvent): void {
    if (isPressed.value) follow(secondAt(event))
  }

  function pointerup(event: PointerEvent): void {
    if (!isPressed.value) return
    isPressed.value = false
    // Computed afresh, because throttling may have skipped the last move.
    position.value = secondAt(event)
    player.currentTime(position.value)
    resumeTimer = window.setTimeout(() => {
      if (wasPlaying) playOrPause(true, end)
      else end()
    }, RESUME_DELAY)
  }

  /** The phone has cancelled the touch, for example for its own gesture: keep the old position. */
  function pointercancel(): void {
    if (!isPressed.value) return
    isPressed.value = false
    if (wasPlaying) playOrPause(true)
    end()
  }

  onScopeDispose(() => window.clearTimeout(resumeTimer))

  return {
    isPressed,
    isScrubbing,
    position,
    listeners: { pointerdown, pointermove, pointerup, pointercancel },
  }
}
