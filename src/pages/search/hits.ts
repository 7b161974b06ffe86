import { escapeRegExp } from '../../core/text/markupText'

const wordsOf = (typed: string) => typed.split(/\s+/).filter(Boolean)

/** Cuts a text at the typed words: every second part, from the second on, is one of them. */
export function splitAtHits(text: string, typed: string): string[] {
  const words = wordsOf(typed).sort((a, b) => b.length - a.length)
  return words.length
    ? text.split(new RegExp(`(${words.map(escapeRegExp).join('|')})`, 'i'))
    : [text]
}

export function hasAllWords(text: string, typed: string): boolean {
  const lower = text.toLowerCase()
  return wordsOf(typed).every((word) => lower.includes(word.toLowerCase()))
}
