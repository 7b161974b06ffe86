/*
 * Checks how choices change the selected regions, and what request a selection turns into. The
 * filter functions return new values, so each step can be compared with the one before it.
 */
import { expect, test } from 'vitest'
import {
  buildSearchRequest,
  chooseOption,
  chooseSection,
  defaultSelection,
  type FilterItems,
  toggleRegion,
} from './filters'

const items: FilterItems = {
  sortTypes: [
    { id: 'score', name: '按相关度' },
    { id: 'time', name: '按时间' },
  ],
  sectionCategories: [
    { sectionId: '', categoryId: '', name: '全部版块' },
    { sectionId: '7', categoryId: '71', name: '租房', isShowRegion: 1 },
    { sectionId: '7', categoryId: '72', name: '合租', isShowRegion: 1 },
  ],
  regions: [{ code: '0', name: '全部地区' }],
}
const [everything, flats, rooms] = items.sectionCategories ?? []

test('choosing another section resets the regions, changing the sort order keeps them', () => {
  // The flats option carries the region flag itself, so choosing it selects '0', all regions.
  const inFlats = chooseSection(items, defaultSelection(items), flats)
  expect(inFlats).toMatchObject({ sectionCategories: '7', categoryId: '71', regions: ['0'] })
  const inTown = { ...inFlats, regions: ['4403'] }
  // The sort option has no region flag, but the chosen section still offers regions, so '4403'
  // stays.
  expect(chooseOption(items, inTown, 'sortTypes', 'time').regions).toEqual(['4403'])
  // Rooms offers regions as well, yet a newly chosen option with the flag starts again at '0'.
  expect(chooseSection(items, inTown, rooms).regions).toEqual(['0'])
  // No chosen option offers regions any more, so the list is emptied.
  expect(chooseSection(items, inTown, everything).regions).toEqual([])
})

test.each([
  { before: ['0'], tap: '1', after: ['1'] },
  { before: ['1'], tap: '2', after: ['1', '2'] },
  { before: ['1', '2'], tap: '0', after: ['0'] },
  { before: ['1'], tap: '1', after: [] },
])('with regions $before, a tap on $tap selects $after', ({ before, tap, after }) => {
  expect(toggleRegion(before, tap)).toEqual(after)
})

test('a search without filters covers everything; only newspaper searches send paper types', () => {
  const question = { tab: '0', keyword: '100%', selection: defaultSelection() } as const
  const plain = {
    type: 'all',
    keyword: '100%',
    sortBy: 'score',
    page: 2,
    pageSize: 50,
    dateRange: 'all',
    filterType: 'all',
    sectionId: '',
    categoryId: '',
    regionCode: [],
  }
  expect(buildSearchRequest(question, 2)).toEqual(plain)
  const papers = buildSearchRequest({ ...question, tab: '2' }, 2)
  // Everything else equals the plain request. An unset paper type goes through Number and is sent
  // as 0.
  expect(papers).toEqual({ ...plain, type: 'paper', paperTypes: [0] })
})
