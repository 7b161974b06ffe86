import { nextTick, onScopeDispose, reactive, ref, watch } from 'vue'
import type { ScrollEventInfo } from '../../components/lists/scrollInstance'
import type { HotTab } from '../../core/records'
import { hotLayout } from './layout'
import { hotState, hotTabs } from './state'

/** All rankings lie in one scroller; this gives each of them its own place in it. */
export function useTabPlaces(scroller: () => HTMLElement | undefined) {
  /** The tabs are at the top of the screen. */
  const isPinned = ref(false)
  /** How far the other rankings are moved, so that a swipe shows them where they were left. */
  const shifts = reactive<Record<HotTab, number>>({ click: 0, comment: 0, reply: 0, technical: 0 })

  /** Where the scroller stands when it changes from `now` to the tab: the banner moves for all. */
  function placeOf(tab: HotTab, now: number): number {
    const { pinnedAt } = hotLayout.value
    const place = hotState.scrollTops[tab]
    return place > pinnedAt ? place : Math.min(now, pinnedAt)
  }

  function alignOthers(): void {
    const now = scroller()?.scrollTop ?? 0
    for (const { id } of hotTabs) {
      shifts[id] = id === hotState.currentTab ? 0 : now - placeOf(id, now)
    }
  }

  function scrollTo(top: number): void {
    const element = scroller()
    if (!element) return
    element.scrollTop = top
    isPinned.value = element.scrollTop >= hotLayout.value.pinnedAt
  }

  watch(
    () => hotState.currentTab,
    async (tab) => {
      // Before the new list's height cuts it.
      const now = scroller()?.scrollTop ?? 0
      const place = placeOf(tab, now)
      await nextTick()
      scrollTo(place)
      alignOthers()
    },
  )

  let settling = 0
  function onScroll({ scrollTop, direction }: ScrollEventInfo): void {
    isPinned.value = scrollTop >= hotLayout.value.pinnedAt
    if (isPinned.value && direction === 'down') hotState.isScroll = true
    hotState.scrollTops[hotState.currentTab] = scrollTop
    window.clearTimeout(settling)
    settling = window.setTimeout(() => {
      if (scrollTop === 0) forgetPlaces()
    }, 100)
  }
  onScopeDispose(() => window.clearTimeout(settling))

  /** With the whole banner in sight every ranking begins at its start. */
  function forgetPlaces(): void {
    hotState.isScroll = false
    for (const { id } of hotTabs) hotState.scrollTops[id] = 0
  }

  const restore = () => scrollTo(hotState.scrollTops[hotState.currentTab])

  return { isPinned, shifts, alignOthers, onScroll, forgetPlaces, restore }
}
