import { onScopeDispose, type Ref, watch } from 'vue'
import { useReturnState } from '../../components/useReturnState'
import { commentListState } from '../../core/post'
import { isReturning } from '../../core/state/returning'

const places = new Map<string, number>()

/**
 * Who comes back to a post reads on where they left it. `shown` names the post on screen; the
 * returned function is for each scroll of the box.
 */
export function useKeptPlace(box: Readonly<Ref<HTMLElement | null>>, shown: () => string) {
  // A link to another site or package ends this document.
  const left = useReturnState('post-places', () => [...places]) ?? []
  for (const [uuid, top] of left) if (!places.has(uuid)) places.set(uuid, top)

  /** What stands above the text, such as its summary, may come later than the reader. */
  const textTop = () => box.value?.querySelector<HTMLElement>('.field-list')?.offsetTop ?? 0

  /**
   * Where the reader shall stand, counted from the text; a touch or the wheel means that they have
   * gone on themselves.
   */
  let wanted = 0
  const letGo = () => {
    wanted = 0
  }
  for (const type of ['touchstart', 'wheel']) {
    document.addEventListener(type, letGo, true)
    onScopeDispose(() => document.removeEventListener(type, letGo, true))
  }
  const takeThere = () => {
    window.requestAnimationFrame(() => {
      if (wanted) box.value?.scrollTo({ top: wanted + textTop() })
    })
  }
  watch(
    () => box.value && shown(),
    () => {
      wanted = (isReturning && places.get(shown())) || 0
      // The page is hidden until all of it is drawn.
      takeThere()
    },
  )
  // Before the first comments are there the page may be too short.
  watch(() => commentListState.isFirstLoading, takeThere, { flush: 'post' })

  return () => {
    if (!box.value?.clientHeight) return
    const { scrollTop } = box.value
    places.set(shown(), scrollTop && scrollTop - textTop())
  }
}
