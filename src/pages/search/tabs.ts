/*
 * Describes the tabs of the search page: the type sent in the request, the texts, and for some a
 * shortcut with an icon. searchTabs is the one table behind this. Requests look up an entry by id
 * through findTab, while the filters use its position.
 */
import searchForum from '../../assets/search-forum.svg'
import searchPaper from '../../assets/search-paper.svg'
import searchUser from '../../assets/search-user.svg'
import searchVideo from '../../assets/search-video.svg'
import type { SearchRequest } from '../../core/records'
import type { TextKey } from '../../locales'

export type SearchTab = '0' | '1' | '2' | '3' | '4'

interface TabDescription {
  id: SearchTab
  type: SearchRequest['type']
  title: TextKey
  placeholder: TextKey
  shortcut?: { title: TextKey; icon: string }
}

/**
 * Builds an entry whose shortcut reuses the title of the tab. The first entry has no shortcut and
 * is therefore written out.
 */
const tab = (
  id: SearchTab,
  type: SearchRequest['type'],
  title: TextKey,
  placeholder: TextKey,
  icon: string,
): TabDescription => ({ id, type, title, placeholder, shortcut: { title, icon } })

/** In the order of the tab bar. The service lists the filters of the tabs in the same order. */
export const searchTabs: TabDescription[] = [
  { id: '0', type: 'all', title: 'search.comprehensive', placeholder: 'search.title' },
  tab('1', 'forum', 'search.forum', 'search.title1', searchForum),
  tab('2', 'paper', 'search.paper', 'search.title3', searchPaper),
  tab('3', 'video', 'search.video', 'search.title2', searchVideo),
  tab('4', 'user', 'search.user', 'search.title4', searchUser),
]

/**
 * An id that is not in the table gives the first tab, so callers can read the type without a
 * check.
 */
export const findTab = (id: SearchTab): TabDescription =>
  searchTabs.find((entry) => entry.id === id) ?? searchTabs[0]
