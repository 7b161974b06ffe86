import { nextTick, reactive, watch } from 'vue'

interface TabScrollPositions<Tab extends string> {
  active: () => Tab
  /** Scroll position of each tab. The caller updates it while the user scrolls. */
  places: Record<Tab, number>
  scroller: () => HTMLElement | undefined
  /** Scroll position at which the tab bar reaches the top of the page. */
  pinnedAt: () => number
  onMoved?: () => void
}

/** Restores the scroll position of each tab, for tabs that share one scroller and a header. */
export function useTabScrollPositions<Tab extends string>(options: TabScrollPositions<Tab>) {
  const { active, places, scroller, pinnedAt, onMoved } = options
  const tabs = Object.keys(places) as Tab[]
  /** Vertical offset in pixels of each inactive list: a swipe then shows it at its own position. */
  const shifts = reactive(Object.fromEntries(tabs.map((tab) => [tab, 0]))) as Record<Tab, number>

  /** Scroll position after a change to `tab`. If its list is at the start, the header stays put. */
  function placeOf(tab: Tab, now: number): number {
    return places[tab] > pinnedAt() ? places[tab] : Math.min(now, pinnedAt())
  }

  function alignOthers(): void {
    const now = scroller()?.scrollTop ?? 0
    for (const tab of tabs) shifts[tab] = tab === active() ? 0 : now - placeOf(tab, now)
  }

  watch(active, async (tab) => {
    // Read the position before the new list is rendered: a shorter one would reduce it.
    const place = placeOf(tab, scroller()?.scrollTop ?? 0)
    await nextTick()
    const element = scroller()
    if (element) element.scrollTop = place
    onMoved?.()
    alignOthers()
  })

  return { shifts, alignOthers }
}
