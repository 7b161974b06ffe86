/*
 * Checks the two pure helpers of the newspaper pages, without any request: the cursor that
 * continues a list of articles, and the grouping of issues by year.
 */
import { expect, test } from 'vitest'
import type { PaperArticle, PeriodicalEntry } from '../../core/records'
import { articlePage } from './articles'
import { groupByYear } from './issues'

/**
 * Article 3 gets the id `p3`. The null and the empty string among its pictures must be dropped,
 * which leaves only 'a'.
 */
const article = (listIndex: number) =>
  ({
    postId: `p${listIndex}`,
    creationTime: 5,
    listIndex,
    imageUrls: [null, '', 'a'],
  }) as unknown as PaperArticle

test('the next page starts after the last article; a page that is not full ends the list', () => {
  const articles = Array.from({ length: 20 }, (_, i) => article(i))
  const { items, next } = articlePage(articles)
  expect(next).toEqual({ lastPostId: 'p19', lastCreationTime: 5, lastIndex: 19 })
  expect(items[0].images).toEqual([{ url: 'a' }])
  // Without its first article the page has 19 entries, one short of a full page.
  expect(articlePage(articles.slice(1)).next).toBeNull()
})

test('issues are grouped by year, latest year first, and keep their order within a year', () => {
  // Numbers and strings are mixed on purpose: both forms of a year must end up as one text key.
  const issues = [2025, '2026', 2025].map(
    (year, i) => ({ year, periodicalId: `${i}` }) as PeriodicalEntry,
  )
  const ids = groupByYear(issues).map(({ year, issues }) => [
    year,
    issues.map((x) => x.periodicalId),
  ])
  expect(ids).toEqual([
    ['2026', ['1']],
    ['2025', ['0', '2']],
  ])
})
