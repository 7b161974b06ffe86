import { reactive } from 'vue'
import type { HotRecommendation, HotTab } from '../../core/records'

/** Kept as long as the document, so that users who come back find the page unchanged. */
export const hotState = reactive({
  currentTab: 'click' as HotTab,
  /** The banner was scrolled out of view. Reset when the user scrolls to the very top. */
  isScroll: false,
  scrollTops: { click: 0, comment: 0, reply: 0, technical: 0 } as Record<HotTab, number>,
  recommendHotData: {} as Partial<HotRecommendation>,
})

/** Measured heights of the ranked comments by `curUuid`, for those that are not rendered. */
export const commentHeights = new Map<string, number>()
