/*
 * Checks where a text may be cut, that the search for the largest count is exact, and that
 * shortened markup keeps its tags.
 */
import { expect, test } from 'vitest'
import { cutAtWordEnd, largestFitting, startOfContent } from './cutText'

// Counts are UTF-16 units, of which the emoji takes two: a cut at 2 would split it, so 1 remains.
// Fifty letters offer no word end, so 40 stays.
test.each([
  { text: '湖边，起雾', count: 2, cut: 1 },
  { text: '湖边起雾', count: 2, cut: 2 },
  { text: '湖👍边', count: 2, cut: 1 },
  { text: '湖边，', count: 3, cut: 3 },
  { text: 'a quiet lake', count: 6, cut: 2 },
  { text: '湖边 lake', count: 5, cut: 3 },
  { text: 'https://a.example/lake', count: 21, cut: 18 },
  { text: 'a'.repeat(50), count: 40, cut: 40 },
])('if $count characters of $text fit, it is cut after $cut', ({ text, count, cut }) => {
  expect(cutAtWordEnd(text, count)).toBe(cut)
})

test.each([0, 1, 7, 10])('largestFitting finds that %i characters fit', (most) => {
  expect(largestFitting(10, (count) => count <= most)).toBe(most)
})

// With 5, the first two text nodes use 2 characters each, which leaves 1 for the third.
test.each([
  { count: 3, html: '清晨<b>的...</b>' },
  { count: 5, html: '清晨<b>的湖</b>边...' },
  { count: 0, html: '...' },
])('an element that is cut after $count characters keeps its tags', ({ count, html }) => {
  const source = document.createElement('div')
  source.innerHTML = '清晨<b>的湖</b>边起了<a href="#">薄雾</a>'
  const shown = document.createElement('div')
  shown.append(startOfContent(source, count))
  expect(shown.innerHTML).toBe(html)
})
