/*
 * Groups search results into rows for the list. A leading recommendation gets a row of its own,
 * and the others are cut into groups of the tab's row size.
 */
import type { Id, SearchResultItem } from '../../core/records'
import type { SearchTab } from './tabs'

export interface ResultRow {
  id: Id
  items: SearchResultItem[]
}

export const RECOMMENDATION = 'RECOMMEND'

export const rowSize = (tab: SearchTab): number => (tab === '3' ? 10 : 5)

/** Groups several results into one row, so that the virtual list measures fewer elements. */
export function buildResultRows(results: SearchResultItem[], tab: SearchTab): ResultRow[] {
  const rows: ResultRow[] = []
  let start = 0
  if (results[0]?.contentType === RECOMMENDATION) {
    rows.push({ id: results[0].id || '0', items: [results[0]] })
    start = 1
  }
  // With a recommendation and 12 more results in tab '0', rows start at 1, 6 and 11.
  for (; start < results.length; start += rowSize(tab)) {
    const items = results.slice(start, start + rowSize(tab))
    // The first result names the row, so rows have distinct ids only if the results do.
    rows.push({ id: items[0].id || String(start), items })
  }
  return rows
}
