import { nextTick, reactive, watch } from 'vue'

interface TabPlaces<Tab extends string> {
  active: () => Tab
  /** How far each tab was scrolled; who listens to the scroller keeps it. */
  places: Record<Tab, number>
  scroller: () => HTMLElement | undefined
  /** How far the page is scrolled when the tabs reach its top. */
  pinnedAt: () => number
  /** After another tab has brought the page to its own place. */
  onMoved?: () => void
}

/** The tabs' lists lie in one scroller below a header; each is found again where it was left. */
export function useTabPlaces<Tab extends string>(options: TabPlaces<Tab>) {
  const { active, places, scroller, pinnedAt, onMoved } = options
  const tabs = Object.keys(places) as Tab[]
  /** How far the other lists are moved, so that a swipe shows them where they will stand. */
  const shifts = reactive(Object.fromEntries(tabs.map((tab) => [tab, 0]))) as Record<Tab, number>

  /** Where the scroller stands when it changes from `now` to the tab: the header moves for all. */
  function placeOf(tab: Tab, now: number): number {
    return places[tab] > pinnedAt() ? places[tab] : Math.min(now, pinnedAt())
  }

  function alignOthers(): void {
    const now = scroller()?.scrollTop ?? 0
    for (const tab of tabs) shifts[tab] = tab === active() ? 0 : now - placeOf(tab, now)
  }

  watch(active, async (tab) => {
    // Before the new list's height cuts it.
    const place = placeOf(tab, scroller()?.scrollTop ?? 0)
    await nextTick()
    const element = scroller()
    if (element) element.scrollTop = place
    onMoved?.()
    alignOthers()
  })

  return { shifts, alignOthers }
}
