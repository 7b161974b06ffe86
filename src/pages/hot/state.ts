import { reactive } from 'vue'
import type { HotRecommendation, HotTab } from '../../core/records'

/** The names are the community's own, in every language. */
export const hotTabs: { id: HotTab; name: string; autotest: string }[] = [
  { id: 'click', name: '点击榜', autotest: 'autotest-index-hot-click' },
  { id: 'comment', name: '热评榜', autotest: 'autotest-index-hot-comment' },
  { id: 'reply', name: '回复榜', autotest: 'autotest-index-hot-reply' },
  { id: 'technical', name: '技术热榜', autotest: 'autotest-index-hot-technical' },
]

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
