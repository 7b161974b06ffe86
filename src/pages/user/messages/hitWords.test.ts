/*
 * Runs `highlightHits` on texts with given index ranges and compares the exact HTML, with the
 * escaping around the highlights.
 */
import { expect, test } from 'vitest'
import { highlightHits } from './hitWords'

/**
 * Builds one hit from index pairs with an inclusive end: `[4, 5]` in "a<b 班车 班车" is the first
 * "班车".
 */
const hit = (...indices: [number, number][]) => ({
  indices: indices.map(([startIndex, endIndex]) => ({ startIndex, endIndex })),
})
const colour = (word: string) => `<font color="#e87523">${word}</font>`

test.each([
  {
    text: 'a<b 班车 班车',
    hits: [hit([4, 5])],
    html: `a&lt;b ${colour('班车')} ${colour('班车')}`,
  },
  { text: '1+1等于2', hits: [hit([0, 2])], html: `${colour('1+1')}等于2` },
  // "ab" splits "abc" into two highlighted parts, which look like one.
  {
    text: 'abc ab',
    hits: [hit([0, 2]), hit([4, 5])],
    html: `${colour('ab')}${colour('c')} ${colour('ab')}`,
  },
  { text: 'a<b', hits: [], html: 'a&lt;b' },
])('the found words in "$text" are highlighted', ({ text, hits, html }) => {
  expect(highlightHits(text, hits)).toBe(html)
})
