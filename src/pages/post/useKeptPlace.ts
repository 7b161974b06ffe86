import { onScopeDispose, type Ref, watch } from 'vue'
import { useReturnState } from '../../components/useReturnState'
import { commentListState } from '../../core/post'
import { isReturning } from '../../core/state/returning'

/** Counted from the text, or from the comments for those who read them. */
interface Place {
  part: '.field-list' | '.comment-list'
  top: number
}

const places = new Map<string, Place>()

/**
 * Who comes back to a post reads on where they left it. `shown` names the post on screen; the
 * returned function is for each scroll of the box.
 */
export function useKeptPlace(box: Readonly<Ref<HTMLElement | null>>, shown: () => string) {
  // A link to another site or package ends this document.
  const left = useReturnState('post-places', () => [...places]) ?? []
  for (const [uuid, place] of left) if (!places.has(uuid)) places.set(uuid, place)

  /** What stands above a part, such as its summary, may come later than the reader. */
  const topOf = (part: Place['part']) => box.value?.querySelector<HTMLElement>(part)?.offsetTop ?? 0

  /** Where the reader shall stand; a touch or the wheel means that they have gone on themselves. */
  let wanted: Place | undefined
  const letGo = () => {
    wanted = undefined
  }
  for (const type of ['touchstart', 'wheel']) {
    document.addEventListener(type, letGo, true)
    onScopeDispose(() => document.removeEventListener(type, letGo, true))
  }
  const takeThere = () => {
    window.requestAnimationFrame(() => {
      if (!wanted || !box.value) return
      // What is still unfolding would move the lines after that.
      for (const growing of box.value.querySelectorAll<HTMLElement>('.unfold-enter-active')) {
        growing.style.height = ''
      }
      box.value.scrollTo({ top: wanted.top + topOf(wanted.part) })
    })
  }
  watch(
    () => box.value && shown(),
    () => {
      wanted = isReturning ? places.get(shown()) : undefined
      // The page is hidden until all of it is drawn.
      takeThere()
    },
  )
  // Before the first comments are there the page may be too short.
  watch(() => commentListState.isFirstLoading, takeThere, { flush: 'post' })

  return () => {
    if (!box.value?.clientHeight) return
    const { scrollTop } = box.value
    const comments = topOf('.comment-list')
    const part = comments && scrollTop > comments ? '.comment-list' : '.field-list'
    if (scrollTop) places.set(shown(), { part, top: scrollTop - topOf(part) })
    else places.delete(shown())
  }
}
