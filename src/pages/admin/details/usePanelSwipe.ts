import { type Ref, ref } from 'vue'

const COLLAPSED_HEIGHT = 132
/** Pixels. A shorter movement may be a tap. */
const THRESHOLD = 50

export function usePanelSwipe(panel: Ref<HTMLElement | null>, isActive: () => boolean) {
  /** Pixels. Undefined until the first swipe: the content determines the height. */
  const height = ref<number>()
  const isExpanded = ref(true)
  let fullHeight = 0
  let start: { y: number; height: number } | undefined

  function measure(): void {
    fullHeight = panel.value?.offsetHeight ?? 0
  }

  const touches = {
    touchstart({ touches: [{ clientY }] }: TouchEvent) {
      // If the panel is scrolled, a swipe scrolls its content and must not resize the panel.
      const canStart = isActive() && fullHeight > COLLAPSED_HEIGHT && !panel.value?.scrollTop
      start = canStart ? { y: clientY, height: height.value ?? fullHeight } : undefined
    },
    touchmove({ touches: [{ clientY }] }: TouchEvent) {
      const distance = start ? clientY - start.y : 0
      if (!start || Math.abs(distance) < THRESHOLD) return
      height.value = Math.min(fullHeight, Math.max(COLLAPSED_HEIGHT, start.height - distance))
    },
    touchend({ changedTouches: [{ clientY }] }: TouchEvent) {
      const distance = start ? clientY - start.y : 0
      start = undefined
      if (Math.abs(distance) < THRESHOLD) return
      isExpanded.value = distance < 0
      height.value = isExpanded.value ? fullHeight : COLLAPSED_HEIGHT
    },
  }

  return { height, isExpanded, measure, touches }
}
