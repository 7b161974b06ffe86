/*
 * Loads the filter configuration once and holds the selection made from it. The filter items
 * follow the current tab by themselves, but the selection does not, so the caller has to reset it
 * after a change of tab.
 */
import { computed, ref } from 'vue'
import type { SearchPageConfig } from '../../core/records'
import { searchApi } from './api'
import { defaultSelection, type FilterItems, type FilterSelection } from './filters'
import { type SearchTab, searchTabs } from './tabs'

export function useSearchFilters(tab: () => SearchTab) {
  const config = ref<SearchPageConfig>()
  const items = computed<FilterItems>(() => {
    const index = searchTabs.findIndex(({ id }) => id === tab())
    return config.value?.types?.[index]?.filterItems ?? {}
  })
  const selection = ref<FilterSelection>(defaultSelection())

  /** Options chosen in another tab would still filter the results, without being visible. */
  function reset(): void {
    selection.value = defaultSelection(items.value)
  }

  async function load(): Promise<void> {
    if (config.value) return
    const { status, data } = await searchApi.searchSelect()
    // Two calls can wait at the same time. Without the second look at config, the later answer
    // would reset choices made since the first. A failed load leaves config unset, so load can be
    // tried again.
    if (status !== '0' || !data || config.value) return
    config.value = data
    reset()
  }

  return { config, items, selection, reset, load }
}
