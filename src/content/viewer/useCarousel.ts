import { onMounted, type Ref, ref } from 'vue'

const DURATION = 300
/** Pixels. After a shorter move, it isn't clear yet whether the user swipes or scrolls. */
const SLOP = 6

interface CarouselOptions {
  count: () => number
  initIndex?: number
  canSwipe?: () => boolean
}

/**
 * Swipes between slides, which the caller places at n × 100 % of the track. Sets the track's
 * transform directly, so that a drag needs no Vue update.
 */
export function useCarousel(track: Readonly<Ref<HTMLElement | null>>, options: CarouselOptions) {
  const { count, canSwipe = () => true, initIndex = 0 } = options
  const index = ref(initIndex)
  let start: { x: number; y: number; time: number } | undefined
  let distance = 0
  let isSideways = false

  function place(shift: number, duration = 0): void {
    if (!track.value) return
    const { style } = track.value
    style.transition = duration ? `transform ${duration}ms ease-out` : 'none'
    style.transform = `translate3d(calc(${index.value * -100}% + ${shift}px), 0, 0)`
  }

  function swipeTo(wanted: number, { immediate = false } = {}): void {
    index.value = Math.max(0, Math.min(count() - 1, wanted))
    place(0, immediate ? 0 : DURATION)
  }

  function onTouchstart({ touches, timeStamp }: TouchEvent): void {
    if (touches.length > 1) {
      onTouchcancel()
      return
    }
    start = { x: touches[0].clientX, y: touches[0].clientY, time: timeStamp }
    distance = 0
    isSideways = false
  }

  /** The listener must not be passive, because this calls `preventDefault`. */
  function onTouchmove(event: TouchEvent): void {
    if (!start || !canSwipe()) return
    const { clientX, clientY } = event.touches[0]
    const x = clientX - start.x
    const y = clientY - start.y
    // Stops the browser from scrolling, because it ignores taps shortly after a scroll.
    if ((isSideways || Math.abs(x) > Math.abs(y)) && event.cancelable) event.preventDefault()
    if (!isSideways) {
      if (Math.max(Math.abs(x), Math.abs(y)) < SLOP) return
      if (Math.abs(y) >= Math.abs(x)) start = undefined
      else isSideways = true
      return
    }
    const isPastEnd = x > 0 ? index.value === 0 : index.value === count() - 1
    distance = x
    place(isPastEnd ? x / 3 : x)
  }

  function onTouchend({ timeStamp }: TouchEvent): void {
    if (!start || !isSideways) return
    const width = track.value?.clientWidth ?? 0
    const isFlick = timeStamp - start.time < 300 && Math.abs(distance) > 30
    const turns = isFlick || Math.abs(distance) > width / 3
    start = undefined
    swipeTo(turns ? index.value - Math.sign(distance) : index.value)
  }

  function onTouchcancel(): void {
    if (start && isSideways) swipeTo(index.value)
    start = undefined
  }

  onMounted(() => place(0))
  return { index, swipeTo, onTouchstart, onTouchmove, onTouchend, onTouchcancel }
}
