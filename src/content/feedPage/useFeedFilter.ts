/*
 * Keeps the filter of a post feed in one reactive object that survives a restored page, and turns
 * categories into filter options.
 */
import { reactive } from 'vue'
import type { FilterOption } from '../../components/filter/filterOptions'
import { useRestoredState } from '../../components/useRestoredState'
import type { Category } from '../../core/records'

export interface FeedFilter {
  category: string
  title: string
  order: string
}

export function useFeedFilter(name: string, order: string): FeedFilter {
  // The getter names `filter` before its declaration, so it must not run until the next line is
  // done.
  const restored = useRestoredState(`${name}-filter`, () => filter)
  // Restored values come last and so replace the defaults.
  const filter: FeedFilter = reactive({ category: '', title: '所有帖子', order, ...restored })
  return filter
}

export const categoryOptions = (categories?: Category[] | null): FilterOption[] =>
  (categories ?? []).map(({ id, categoryName }) => ({ text: categoryName, value: id }))
