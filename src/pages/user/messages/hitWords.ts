import type { HitWord } from '../../../core/records'
import { escapeHtml, escapeRegExp } from '../../../core/text/markupText'

/** The words found, a shorter one cut out of the longer ones that hold it. */
export function wordsOf(text: string, hits: HitWord[]): string[] {
  const found = hits.flatMap(({ indices }) =>
    indices.map(({ startIndex, endIndex }) => text.slice(startIndex, endIndex + 1)),
  )
  const words = [...new Set(found)].filter(Boolean)
  if (!words.length) return []
  const shortest = words.reduce((least, word) => (word.length < least.length ? word : least))
  return [...words.flatMap((word) => word.split(shortest)).filter(Boolean), shortest]
}

/** The text as HTML, with the words that a subscription looks for in colour. */
export function highlightHits(text = '', hits: HitWord[] = []): string {
  if (!text || !hits?.length) return escapeHtml(text ?? '')
  const words = wordsOf(text, hits)
  if (!words.length) return escapeHtml(text)
  // Every second piece is a word, since the expression catches it.
  return text
    .split(new RegExp(`(${words.map(escapeRegExp).join('|')})`))
    .map((piece, i) =>
      i % 2 ? `<font color="#e87523">${escapeHtml(piece)}</font>` : escapeHtml(piece),
    )
    .join('')
}
