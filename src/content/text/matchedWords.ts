/*
 * Wraps flagged words in span marks within HTML. highlightMatchedWords first reduces the list,
 * then hands the HTML from one markWord call to the next, so that each word is also searched
 * inside the marks of earlier ones.
 */
import { host } from '#host'
import type { MatchedWord } from '../../core/records'
import { escapeHtml, escapeRegExp, isPoliticsKeyword } from '../../core/text/markupText'
import { element, replaceInText } from './markup'

/** Removes old highlights of flagged words, which stored texts may contain. */
export const stripMatchedWordClass = (html: string): string =>
  typeof html === 'string' ? html.replace(/class="qz-matched-words"/gi, '') : html

export function markWord(html: string, word: string, className = 'qz-matched-words'): string {
  try {
    // The HTML escaping comes first because the searched text is escaped too: R&D has to be found
    // as R&amp;D. Escaping for the pattern then keeps a.b from matching axb.
    const pattern = escapeRegExp(escapeHtml(word))
    return replaceInText(html, pattern, (found) => element('span', { class: className }, found))
  } catch (error) {
    // A failure costs only the marks of this word, since the caller goes on with the HTML it
    // passed in.
    host.logError('highlightMatchedWords', error)
    return html
  }
}

const isPolitics = ({ label }: MatchedWord) => /^politics$/i.test(label)

export function highlightMatchedWords(html: string, words?: MatchedWord[] | null): string {
  // Entries merge only if all their fields agree, so one word with two labels stays twice. A
  // missing list gives an empty map.
  const uniqueEntries = new Map(words?.map((entry) => [JSON.stringify(entry), entry]))
  const all = [...uniqueEntries.values()].filter(({ word }) => word)
  const politics = all.filter(isPolitics)
  // With abc as a political word, b is dropped, but abcd stays and gets abc nested in its mark.
  const others = all.filter(
    (entry) => !isPolitics(entry) && !politics.some(({ word }) => word.includes(entry.word)),
  )
  // Long words first, so that shorter words inside them get a nested mark.
  return [...politics, ...others]
    .sort((a, b) => b.word.length - a.word.length)
    .reduce(
      (marked, { word, label }) =>
        markWord(marked, word, `qz-matched-words${isPoliticsKeyword(label) ? ' politics' : ''}`),
      html,
    )
}
