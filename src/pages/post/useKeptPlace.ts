import { type Ref, watch } from 'vue'
import { scrollToNextFrame } from '../../core/page/scrollToNextFrame'
import { isReturning } from '../../core/state/returning'

const places = new Map<string, number>()

/**
 * Who comes back to a post reads on where they left it. `shown` names the post on screen; the
 * returned function is for each scroll of the box.
 */
export function useKeptPlace(box: Readonly<Ref<HTMLElement | null>>, shown: () => string) {
  watch(
    () => box.value && shown(),
    () => {
      const top = isReturning && places.get(shown())
      // The page is hidden until all of it is drawn.
      if (top) scrollToNextFrame(box.value, { top })
    },
  )
  return () => {
    if (box.value?.clientHeight) places.set(shown(), box.value.scrollTop)
  }
}
