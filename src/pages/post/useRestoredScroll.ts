import { effectScope, onScopeDispose, type Ref, shallowReactive, watch } from 'vue'
import { useRestoredState } from '../../components/useRestoredState'
import { commentListState } from '../../core/post'
import { isRestoredPage } from '../../core/state/backNavigation'

/**
 * A scroll position: `top` pixels after the start of the part that the user was reading. Until the
 * comments have loaded, `fromText` replaces it: the pixels after the start of the text.
 */
interface Place {
  part: '.field-list' | '.commenttop' | '.comment-list'
  top: number
  fromText: number
}

/** By post id. Reactive, so that `useRestoredState` notices changes and stores them. */
const places = shallowReactive(new Map<string, Place>())

/** Milliseconds to wait after the first comments for boxes above them, such as the summary. */
const LATE_BOXES = 10_000

/**
 * Restores the scroll position when the user comes back to a post. `shown` returns the id of the
 * post on screen. Call the returned function after each scrolling of the box.
 */
export function useRestoredScroll(box: Readonly<Ref<HTMLElement | null>>, shown: () => string) {
  const find = (part: Place['part']) => box.value?.querySelector<HTMLElement>(part)
  const topOf = (part: Place['part']) => find(part)?.offsetTop ?? 0

  /** The position to restore. Cleared when the user touches the page or uses mouse or keys. */
  let wanted: Place | undefined
  /** The scroll position after the last restoring, and where the comments started then. */
  let lastRestored: { scrollTop: number; comments: number } | undefined
  let timer = 0
  const stopRestoring = () => {
    wanted = undefined
    lastRestored = undefined
    window.clearTimeout(timer)
    lateBoxes.disconnect()
    box.value?.style.removeProperty('overflow-anchor')
  }
  onScopeDispose(stopRestoring)
  for (const type of ['touchstart', 'wheel', 'mousedown', 'keydown']) {
    document.addEventListener(type, stopRestoring, true)
    onScopeDispose(() => document.removeEventListener(type, stopRestoring, true))
  }
  const restore = () => {
    window.requestAnimationFrame(() => {
      if (!wanted || !box.value) return
      // End running unfold animations, which would move the text after scrolling.
      for (const growing of box.value.querySelectorAll<HTMLElement>('.unfold-enter-active')) {
        growing.style.height = ''
      }
      // The position includes the height of videos above it, which load later. By default, the
      // browser would scroll by that height once more.
      box.value.style.setProperty('overflow-anchor', 'none')
      const { part, top, fromText } = wanted
      const start = topOf(part)
      box.value.scrollTo({ top: start ? start + top : topOf('.field-list') + fromText })
      lastRestored = { scrollTop: box.value.scrollTop, comments: topOf('.comment-list') }
    })
  }
  /**
   * Screen readers, "find in page" and a tap on the status bar scroll without a touch or key event.
   * They are recognised by the distance: without the user, the page only scrolls as far as the
   * comments have moved, plus a few pixels, or to its end if it has become shorter.
   */
  const stopIfUserScrolled = ({ scrollTop, clientHeight, scrollHeight }: HTMLElement) => {
    if (!lastRestored || scrollTop + clientHeight > scrollHeight - 2) return
    const grown = Math.abs(topOf('.comment-list') - lastRestored.comments)
    if (Math.abs(scrollTop - lastRestored.scrollTop) > grown + 50) stopRestoring()
  }
  /** Boxes that load late above the comments move the text: restore the position then. */
  const lateBoxes = new MutationObserver((changes) => {
    const isAbove = ({ target }: MutationRecord) =>
      (target as Element).matches('.main-build, .main-build *, .comment-wrap')
    if (changes.some(isAbove)) restore()
  })
  watch(
    () => box.value && shown(),
    (uuid, _, onCleanup) => {
      stopRestoring()
      if (!uuid) return
      // A link to another site or HTML page closes this document, so the position is also stored.
      // Each post has its own entry: the next document stores only the posts that it shows itself.
      const visit = effectScope()
      onCleanup(() => visit.stop())
      const save = () => places.get(uuid) ?? null
      const stored = visit.run(() => useRestoredState(`post-${uuid}`, save, { afterReload: true }))
      if (stored && !places.has(uuid)) places.set(uuid, stored)
      wanted = isRestoredPage ? places.get(uuid) : undefined
      restore()
      // If the URL names a comment, the list scrolls to it later. `lateBoxes` would undo that.
      if (!box.value || !wanted || commentListState.commentId) return
      lateBoxes.observe(box.value, { childList: true, subtree: true })
    },
  )
  // Before the first comments have loaded, the page may be too short for the position.
  watch(
    () => commentListState.isFirstLoading || Boolean(commentListState.loadingError),
    (isMissing) => {
      restore()
      if (!isMissing) timer = window.setTimeout(stopRestoring, LATE_BOXES)
    },
    { flush: 'post' },
  )
  // A position below the first comments is reached only after more have loaded.
  watch(() => commentListState.commentList.length, restore, { flush: 'post' })

  return () => {
    if (!box.value?.clientHeight) return
    stopIfUserScrolled(box.value)
    // The parts have their final heights only after restoring: keep the old position until then.
    if (wanted) return
    const { scrollTop } = box.value
    const fromText = scrollTop - topOf('.field-list')
    const comments = topOf('.comment-list')
    const isInText = !comments || fromText <= (find('.field-list')?.offsetHeight ?? 0)
    const part = isInText ? '.field-list' : scrollTop > comments ? '.comment-list' : '.commenttop'
    if (scrollTop) places.set(shown(), { part, top: scrollTop - topOf(part), fromText })
    else places.delete(shown())
  }
}
