/*
 * Tracks whether the tabs of the hot page are pinned and remembers a scroll position for each
 * ranking. The positions live in `hotState`, so they outlast the component.
 */
import { onScopeDispose, ref } from 'vue'
import type { ScrollEventInfo } from '../../components/lists/scrollInstance'
import { useTabScrollPositions } from '../../components/lists/useTabScrollPositions'
import { hotLayout } from './layout'
import { hotState } from './state'
import { hotTabs } from './tabs'

export function usePinnedTabs(scroller: () => HTMLElement | undefined) {
  const isPinned = ref(false)
  const showPinned = () => {
    // With a width of 375 and a `navHeight` of 44, `pinnedAt` is 175 - 36 = 139.
    isPinned.value = (scroller()?.scrollTop ?? 0) >= hotLayout.value.pinnedAt
  }
  const { shifts, alignOthers } = useTabScrollPositions({
    active: () => hotState.currentTab,
    places: hotState.scrollTops,
    scroller,
    pinnedAt: () => hotLayout.value.pinnedAt,
    onMoved: showPinned,
  })

  let settling = 0
  function onScroll({ scrollTop, direction }: ScrollEventInfo): void {
    isPinned.value = scrollTop >= hotLayout.value.pinnedAt
    if (isPinned.value && direction === 'down') hotState.isScroll = true
    hotState.scrollTops[hotState.currentTab] = scrollTop
    window.clearTimeout(settling)
    // Each scroll event restarts the timer, so the positions are reset only after the page has
    // rested at the top.
    settling = window.setTimeout(() => {
      if (scrollTop === 0) resetScrollPositions()
    }, 100)
  }
  // A late timer would otherwise clear positions in the shared state after the component is gone.
  onScopeDispose(() => window.clearTimeout(settling))

  /** The rankings share the banner above them: while it is fully visible, each is at its top. */
  function resetScrollPositions(): void {
    hotState.isScroll = false
    for (const { id } of hotTabs) hotState.scrollTops[id] = 0
  }

  function restore(): void {
    const element = scroller()
    if (!element) return
    // The browser limits this to the height of the content, so the list must be rendered before.
    element.scrollTop = hotState.scrollTops[hotState.currentTab]
    showPinned()
  }

  return { isPinned, shifts, alignOthers, onScroll, resetScrollPositions, restore }
}
