import { type Ref, ref } from 'vue'

const COLLAPSED = 132
/** A shorter way may be a tap. */
const THRESHOLD = 50

/** A panel at the bottom that a finger makes lower or brings back to its whole height. */
export function usePanelSwipe(panel: Ref<HTMLElement | null>, isActive: () => boolean) {
  /** In pixels; until it is measured the content decides. */
  const height = ref<number>()
  const isExpanded = ref(true)
  let natural = 0
  let start: { y: number; height: number } | undefined

  function measure(): void {
    natural = panel.value?.offsetHeight ?? 0
  }

  const touches = {
    touchstart({ touches: [{ clientY }] }: TouchEvent) {
      // A long panel scrolls first.
      const canStart = isActive() && natural > COLLAPSED && !panel.value?.scrollTop
      start = canStart ? { y: clientY, height: height.value ?? natural } : undefined
    },
    touchmove({ touches: [{ clientY }] }: TouchEvent) {
      const way = start ? clientY - start.y : 0
      if (!start || Math.abs(way) < THRESHOLD) return
      height.value = Math.min(natural, Math.max(COLLAPSED, start.height - way))
    },
    touchend({ changedTouches: [{ clientY }] }: TouchEvent) {
      const way = start ? clientY - start.y : 0
      start = undefined
      if (Math.abs(way) < THRESHOLD) return
      isExpanded.value = way < 0
      height.value = isExpanded.value ? natural : COLLAPSED
    },
  }

  return { height, isExpanded, measure, touches }
}
