import { reactive } from 'vue'
import type { FilterOption } from '../../components/filter/filterOptions'
import { useRestoredState } from '../../components/useRestoredState'
import type { Category } from '../../core/records'

export interface FeedFilter {
  category: string
  title: string
  order: string
}

/** What the reader chose in a feed's filter; it comes back together with the posts it chose. */
export function useFeedFilter(name: string, order: string): FeedFilter {
  const left = useRestoredState(`${name}-filter`, () => filter)
  const filter: FeedFilter = reactive({ category: '', title: '所有帖子', order, ...left })
  return filter
}

export const categoryOptions = (categories?: Category[] | null): FilterOption[] =>
  (categories ?? []).map(({ id, categoryName }) => ({ text: categoryName, value: id }))
