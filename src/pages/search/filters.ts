/*
 * Keeps the filter choices of a search and turns them into a request. Choosing an option or a
 * section returns a new selection whose regions are adjusted to what the chosen options offer,
 * while toggleRegion edits just the region list. buildSearchRequest then joins the selection with
 * the tab, keyword and page number. The functions share no state and leave their arguments
 * unchanged.
 */
import type { Flag, Id, SearchRequest, SearchTypeConfig } from '../../core/records'
import { findTab, type SearchTab } from './tabs'

export type FilterItems = SearchTypeConfig['filterItems']
/** Filters of which exactly one option is chosen. */
export type OptionList = 'filterTypes' | 'sortTypes' | 'dateRanges' | 'paperTypes'
export type SectionOption = NonNullable<FilterItems['sectionCategories']>[number]

export interface FilterSelection extends Record<OptionList, string> {
  sectionCategories: Id
  categoryId: Id
  regions: string[]
}

const ALL_REGIONS = '0'

export function defaultSelection(items: FilterItems = {}): FilterSelection {
  // A missing or empty list is allowed, so a selection exists before the filters have loaded.
  const first = (list: OptionList) => items[list]?.[0]?.id ?? ''
  return {
    filterTypes: first('filterTypes'),
    sortTypes: first('sortTypes'),
    dateRanges: first('dateRanges'),
    paperTypes: first('paperTypes'),
    sectionCategories: items.sectionCategories?.[0]?.sectionId ?? '',
    categoryId: items.sectionCategories?.[0]?.categoryId ?? '',
    regions: [],
  }
}

/**
 * Both ids must match, because categories of the same section share its sectionId, as in 7/71 and
 * 7/72.
 */
export const isChosenSection = (selection: FilterSelection, section: SectionOption): boolean =>
  section.sectionId === selection.sectionCategories && section.categoryId === selection.categoryId

export function hasRegions(items: FilterItems, selection: FilterSelection): boolean {
  const lists = ['filterTypes', 'sortTypes', 'dateRanges', 'paperTypes'] as const
  const options = lists.map((list) => items[list]?.find(({ id }) => id === selection[list]))
  const section = items.sectionCategories?.find((entry) => isChosenSection(selection, entry))
  // One chosen option with the flag is enough, whichever list it comes from.
  return [...options, section].some((option) => option?.isShowRegion === 1)
}

/**
 * Some options let the user also choose regions. Choosing such an option selects all regions. If no
 * chosen option offers regions, none is selected.
 */
function withRegions(
  items: FilterItems,
  selection: FilterSelection,
  option: { isShowRegion?: Flag } | undefined,
): FilterSelection {
  // This also drops regions picked earlier: ['4403'] becomes ['0'].
  if (option?.isShowRegion === 1) return { ...selection, regions: [ALL_REGIONS] }
  return hasRegions(items, selection) ? selection : { ...selection, regions: [] }
}

export function chooseOption(
  items: FilterItems,
  selection: FilterSelection,
  list: OptionList,
  id: string,
): FilterSelection {
  const option = items[list]?.find((entry) => entry.id === id)
  // The new id is set before withRegions runs, because hasRegions must judge the new choice and
  // not the one it replaces.
  return withRegions(items, { ...selection, [list]: id }, option)
}

export function chooseSection(
  items: FilterItems,
  selection: FilterSelection,
  section: SectionOption,
): FilterSelection {
  const { sectionId, categoryId } = section
  return withRegions(items, { ...selection, sectionCategories: sectionId, categoryId }, section)
}

export function toggleRegion(regions: string[], code: string): string[] {
  // Removing the last region leaves an empty list and does not bring '0' back.
  if (regions.includes(code)) return regions.filter((region) => region !== code)
  if (code === ALL_REGIONS) return [ALL_REGIONS]
  // '0' and single regions exclude each other: ['0'] with a tap on '1' gives ['1'].
  return [...regions.filter((region) => region !== ALL_REGIONS), code]
}

export interface SearchTerms {
  tab: SearchTab
  keyword: string
  selection: FilterSelection
}

export function buildSearchRequest(question: SearchTerms, page: number): SearchRequest {
  const { tab, keyword, selection } = question
  const { type } = findTab(tab)
  // Sort order, date range and filter type have fallbacks, so a selection made without loaded
  // filters still gives a complete request. For types other than 'paper' the spread gets false,
  // which adds no key.
  return {
    type,
    keyword,
    sortBy: selection.sortTypes || 'score',
    page,
    pageSize: 50,
    dateRange: selection.dateRanges || 'all',
    filterType: selection.filterTypes || 'all',
    sectionId: selection.sectionCategories,
    categoryId: selection.categoryId,
    regionCode: selection.regions,
    ...(type === 'paper' && { paperTypes: [Number(selection.paperTypes)] }),
  }
}
