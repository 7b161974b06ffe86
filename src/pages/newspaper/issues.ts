/*
 * Loads a publication's issues page by page and arranges loaded issues by year. The paging cursor
 * is a page number that starts at 1, and the grouping works on entries already fetched, without a
 * request of its own.
 */
import { usePagedList } from '../../components/usePagedList'
import { hideCircleLoading } from '../../core/page/pageLoading'
import type { PeriodicalEntry } from '../../core/records'
import { paperApi } from './api'
import type { PublicationId } from './publications'

const PAGE_SIZE = 20

export const useIssues = (publicationId: PublicationId) =>
  usePagedList<PeriodicalEntry, number>(async (from) => {
    const curPage = from ?? 1
    const answer = await paperApi.getPreList({ pageSize: PAGE_SIZE, curPage, publicationId })
    hideCircleLoading()
    if (answer.status !== '0') return { ...answer, data: undefined }
    const issues = answer.data?.periodicalList ?? []
    // `next` looks at the unfiltered page: one whose entries all lack a year adds nothing to the
    // list but does not end it. Only an empty page does.
    return {
      ...answer,
      data: {
        items: issues.filter(({ year }) => Boolean(year)),
        next: issues.length ? curPage + 1 : null,
      },
    }
  })

export interface IssueYear {
  year: string
  issues: PeriodicalEntry[]
}

export function groupByYear(issues: readonly PeriodicalEntry[]): IssueYear[] {
  const years = new Map<string, PeriodicalEntry[]>()
  for (const issue of issues) {
    // The key is a string, so 2025 and '2025' fall into the same group.
    const year = String(issue.year)
    years.set(year, [...(years.get(year) ?? []), issue])
  }
  return [...years]
    .map(([year, entries]) => ({ year, issues: entries }))
    .sort((a, b) => Number(b.year) - Number(a.year))
}
