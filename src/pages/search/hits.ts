/*
 * Finds the words of a typed search in a text, ignoring case, to cut the text at them or to test
 * that it has them all.
 */
import { escapeRegExp } from '../../core/text/markupText'

const wordsOf = (typed: string) => typed.split(/\s+/).filter(Boolean)

/** The parts with odd indexes are the typed words. */
export function splitAtHits(text: string, typed: string): string[] {
  // The first matching alternative wins, so java before javascript would cut "JavaScript" after
  // "Java".
  const words = wordsOf(typed).sort((a, b) => b.length - a.length)
  // The capture group makes split keep the matches. Without words, the pattern would match
  // everywhere.
  return words.length
    ? text.split(new RegExp(`(${words.map(escapeRegExp).join('|')})`, 'i'))
    : [text]
}

export function hasAllWords(text: string, typed: string): boolean {
  const lower = text.toLowerCase()
  return wordsOf(typed).every((word) => lower.includes(word.toLowerCase()))
}
