import { onScopeDispose, type Ref, shallowReactive, watch } from 'vue'
import { useRestoredState } from '../../components/useRestoredState'
import { commentListState } from '../../core/post'
import { isSamePage } from '../../core/state/backNavigation'

/**
 * Counted from the text, or from the comments for those who read them. Between the two, where late boxes
 * stand, from the comments' header. Until the comments have come it counts from the text.
 */
interface Place {
  part: '.field-list' | '.commenttop' | '.comment-list'
  top: number
  fromText: number
}

/** Reactive, or they would only be stored as the page goes, which a dropped page never reports. */
const places = shallowReactive(new Map<string, Place>())

/** Milliseconds after the first comments in which boxes above them may still arrive. */
const LATE_BOXES = 10_000

/**
 * Who comes back to a post reads on where they left it. `shown` names the post on screen; the
 * returned function is for each scroll of the box.
 */
export function useKeptPlace(box: Readonly<Ref<HTMLElement | null>>, shown: () => string) {
  // A link to another site or package ends this document.
  const left = useRestoredState('post-places', () => [...places], { afterReload: true }) ?? []
  for (const [uuid, place] of left) if (!places.has(uuid)) places.set(uuid, place)

  const find = (part: Place['part']) => box.value?.querySelector<HTMLElement>(part)
  /** What stands above a part, such as its summary, may come later than the reader. */
  const topOf = (part: Place['part']) => find(part)?.offsetTop ?? 0

  /** Where the reader shall stand; a touch, mouse or key means that they have gone on themselves. */
  let wanted: Place | undefined
  /** The scroll position and the start of the comments when the reader was last taken there. */
  let taken: { scrollTop: number; comments: number } | undefined
  let timer = 0
  const letGo = () => {
    wanted = undefined
    taken = undefined
    window.clearTimeout(timer)
    lateBoxes.disconnect()
  }
  onScopeDispose(letGo)
  for (const type of ['touchstart', 'wheel', 'mousedown', 'keydown']) {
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
      const { part, top, fromText } = wanted
      const start = topOf(part)
      box.value.scrollTo({ top: start ? start + top : topOf('.field-list') + fromText })
      taken = { scrollTop: box.value.scrollTop, comments: topOf('.comment-list') }
    })
  }
  /**
   * Screen readers, "find in page" and the status bar scroll without a touch or key. The browser itself
   * moves the box no further than the comments have moved, or to the end of a page that became shorter.
   */
  const letGoAfterOwnScroll = ({ scrollTop, clientHeight, scrollHeight }: HTMLElement) => {
    if (!taken || scrollTop + clientHeight > scrollHeight - 2) return
    const grown = Math.abs(topOf('.comment-list') - taken.comments)
    if (Math.abs(scrollTop - taken.scrollTop) > grown + 2) letGo()
  }
  /** What comes late above the comments would carry off what the reader looks at. */
  const lateBoxes = new MutationObserver((changes) => {
    const isAbove = ({ target }: MutationRecord) =>
      (target as Element).matches('.main-build, .main-build *, .comment-wrap')
    if (changes.some(isAbove)) takeThere()
  })
  watch(
    () => box.value && shown(),
    () => {
      letGo()
      wanted = isSamePage ? places.get(shown()) : undefined
      // The page is hidden until all of it is drawn.
      takeThere()
      // Where the address names a comment, the list itself takes the reader to that one.
      if (!box.value || !wanted || commentListState.commentId) return
      lateBoxes.observe(box.value, { childList: true, subtree: true })
    },
  )
  // Before the first comments are there the page may be too short.
  watch(
    () => commentListState.isFirstLoading,
    (isLoading) => {
      takeThere()
      if (!isLoading) timer = window.setTimeout(letGo, LATE_BOXES)
    },
    { flush: 'post' },
  )

  return () => {
    if (!box.value?.clientHeight) return
    letGoAfterOwnScroll(box.value)
    const { scrollTop } = box.value
    const fromText = scrollTop - topOf('.field-list')
    const comments = topOf('.comment-list')
    const isInText = !comments || fromText <= (find('.field-list')?.offsetHeight ?? 0)
    const part = isInText ? '.field-list' : scrollTop > comments ? '.comment-list' : '.commenttop'
    if (scrollTop) places.set(shown(), { part, top: scrollTop - topOf(part), fromText })
    else places.delete(shown())
  }
}
