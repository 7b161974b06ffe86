/*
 * Checks how highlightMatchedWords nests, drops and merges marks, and how it treats escaped
 * characters.
 */
import { expect, test } from 'vitest'
import type { MatchedWord } from '../../core/records'
import { highlightMatchedWords } from './matchedWords'

const word = (text: string, label = 'ad'): MatchedWord => ({ word: text, label })
const mark = (content: string, more = '') =>
  `<span class="qz-matched-words${more}">${content}</span>`

// In the first row, abc is marked before b because longer words go first, and b is then found
// inside that mark.
test.each<[string, MatchedWord[], string]>([
  ['a word inside a longer one', [word('b'), word('abc')], mark(`a${mark('b')}c`)],
  ['only the political word', [word('b'), word('abc', 'Politics')], mark('abc', ' politics')],
  ['a word only once if it is listed twice', [word('abc'), word('abc')], mark('abc')],
])('highlights %s', (_, words, html) => {
  expect(highlightMatchedWords('abc', words)).toBe(html)
})

// R&D is escaped to R&amp;D before the search, while lt occurs only within the entity &lt;, which
// replaceInText skips.
test('an escaped character matches as itself, not as the name of its entity', () => {
  expect(highlightMatchedWords('R&amp;D &lt;', [word('R&D'), word('lt')])).toBe(
    `${mark('R&amp;D')} &lt;`,
  )
})
