import { reactive } from 'vue'
import type { HotRecommendation, HotTab } from '../../core/records'

/** Stored outside the component, so that users who return to the page find it unchanged. */
export const hotState = reactive({
  currentTab: 'click' as HotTab,
  /** The banner was scrolled out of view. Reset when the user scrolls to the very top. */
  isScroll: false,
  scrollTops: { click: 0, comment: 0, reply: 0, technical: 0 } as Record<HotTab, number>,
  recommendHotData: {} as Partial<HotRecommendation>,
})

/** Pixels by entry id (`curUuid`), to reserve space for comments that are not rendered. */
export const commentHeights = new Map<string, number>()
