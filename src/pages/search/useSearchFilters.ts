import { computed, ref } from 'vue'
import type { SearchPageConfig } from '../../core/records'
import { searchApi } from './api'
import { defaultSelection, type FilterItems, type FilterSelection } from './filters'
import { type SearchTab, searchTabs } from './tabs'

/** The filters that the server offers for each tab, and what is chosen in the current one. */
export function useSearchFilters(tab: () => SearchTab) {
  const config = ref<SearchPageConfig>()
  const items = computed<FilterItems>(() => {
    const place = searchTabs.findIndex(({ id }) => id === tab())
    return config.value?.types?.[place]?.filterItems ?? {}
  })
  const selection = ref<FilterSelection>(defaultSelection())

  /** Each tab begins with its own first options: those of another tab would filter unseen. */
  function reset(): void {
    selection.value = defaultSelection(items.value)
  }

  async function load(): Promise<void> {
    if (config.value) return
    const { status, data } = await searchApi.searchSelect()
    if (status !== '0' || !data || config.value) return
    config.value = data
    reset()
  }

  return { config, items, selection, reset, load }
}
