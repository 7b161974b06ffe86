import { nextTick, type Ref, reactive, watch } from 'vue'
import type { SpaceTab } from './useMaskSpace'

/** The tabs' lists lie in one scroller below the header; each is found again where it was left. */
export function useTabPlaces(
  active: Ref<SpaceTab>,
  scroller: () => HTMLElement | undefined,
  /** How far the page is scrolled when the tabs reach its top. */
  pinnedAt: () => number,
) {
  const places: Record<SpaceTab, number> = { post: 0, comment: 0, messageBoard: 0 }
  /** How far the other lists are moved, so that a swipe shows them where they will stand. */
  const shifts = reactive({ ...places })

  function placeOf(tab: SpaceTab, now: number): number {
    const place = places[tab]
    return place > pinnedAt() ? place : Math.min(now, pinnedAt())
  }

  function alignOthers(): void {
    const now = scroller()?.scrollTop ?? 0
    for (const tab of Object.keys(places) as SpaceTab[]) {
      shifts[tab] = tab === active.value ? 0 : now - placeOf(tab, now)
    }
  }

  watch(active, async (tab) => {
    // Before the new list's height cuts it.
    const place = placeOf(tab, scroller()?.scrollTop ?? 0)
    await nextTick()
    const element = scroller()
    if (element) element.scrollTop = place
    alignOthers()
  })

  const remember = (scrollTop: number) => {
    places[active.value] = scrollTop
  }

  return { shifts, alignOthers, remember }
}
