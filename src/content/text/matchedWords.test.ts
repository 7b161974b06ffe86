import { expect, test } from 'vitest'
import type { MatchedWord } from '../../core/records'
import { highlightMatchedWords } from './matchedWords'

const word = (text: string, label = 'ad'): MatchedWord => ({ word: text, label })
const mark = (content: string, more = '') =>
  `<span class="qz-matched-words${more}">${content}</span>`

test.each<[string, MatchedWord[], string]>([
  ['a longer word first', [word('b'), word('abc')], mark(`a${mark('b')}c`)],
  ['political words only', [word('b'), word('abc', 'Politics')], mark('abc', ' politics')],
  ['one mark for a word that came twice', [word('abc'), word('abc')], mark('abc')],
])('%s', (_, words, html) => {
  expect(highlightMatchedWords('abc', words)).toBe(html)
})

test('escaped characters are part of a word, not words of their own', () => {
  expect(highlightMatchedWords('R&amp;D &lt;', [word('R&D'), word('lt')])).toBe(
    `${mark('R&amp;D')} &lt;`,
  )
})
