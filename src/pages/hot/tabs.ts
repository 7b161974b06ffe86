import type { HotTab } from '../../core/records'

/** The rankings have only Chinese names, which are shown in every language. */
export const hotTabs: { id: HotTab; name: string; autotest: string }[] = [
  { id: 'click', name: '点击榜', autotest: 'autotest-index-hot-click' },
  { id: 'comment', name: '热评榜', autotest: 'autotest-index-hot-comment' },
  { id: 'reply', name: '回复榜', autotest: 'autotest-index-hot-reply' },
  { id: 'technical', name: '技术热榜', autotest: 'autotest-index-hot-technical' },
]
