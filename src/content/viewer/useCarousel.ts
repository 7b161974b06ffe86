import { onMounted, type Ref, ref } from 'vue'

const DURATION = 300
/** A finger that has moved less has no direction yet. */
const SLOP = 6

interface CarouselOptions {
  count: () => number
  initIndex?: number
  /** Asked while the finger moves. */
  canSwipe?: () => boolean
}

/**
 * Slides side by side, each as wide as the track: slide n stands at n × 100 %. Only the track's
 * transform is written, past the framework, so that a drag costs no rendering.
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

  /** To be bound as a listener that is not passive. */
  function onTouchmove(event: TouchEvent): void {
    if (!start || !canSwipe()) return
    const { clientX, clientY } = event.touches[0]
    const x = clientX - start.x
    const y = clientY - start.y
    // Or the browser takes it for a scroll of its own, and ignores a tap that follows soon.
    if ((isSideways || Math.abs(x) > Math.abs(y)) && event.cancelable) event.preventDefault()
    if (!isSideways) {
      if (Math.max(Math.abs(x), Math.abs(y)) < SLOP) return
      // Up and down is not for the carousel, whatever the finger does next.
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
