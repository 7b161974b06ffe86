import { reactive } from 'vue'
import type { HotRecommendation, HotTab } from '../../core/records'

/** Lives as long as the document, so that the page comes back as it was left. */
export const hotState = reactive({
  currentTab: 'click' as HotTab,
  /** The banner has been scrolled away, and stays away until the reader is at the very top. */
  isScroll: false,
  /** How far each ranking was scrolled. */
  scrollTops: { click: 0, comment: 0, reply: 0, technical: 0 } as Record<HotTab, number>,
  recommendHotData: {} as Partial<HotRecommendation>,
})

/** Of the quotes in the comment ranking, by entry. */
export const commentHeights = new Map<string, number>()
