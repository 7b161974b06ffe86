import type { HitWord } from '../../../core/records'
import { escapeHtml, escapeRegExp } from '../../../core/text/markupText'

/**
 * Returns the words found. Those that contain the shortest one are split around it: if the shortest
 * matched first, the rest of a longer word would not be highlighted.
 */
export function wordsOf(text: string, hits: HitWord[]): string[] {
  const found = hits.flatMap(({ indices }) =>
    indices.map(({ startIndex, endIndex }) => text.slice(startIndex, endIndex + 1)),
  )
  const words = [...new Set(found)].filter(Boolean)
  if (!words.length) return []
  const shortest = words.reduce((least, word) => (word.length < least.length ? word : least))
  return [...words.flatMap((word) => word.split(shortest)).filter(Boolean), shortest]
}

export function highlightHits(text = '', hits: HitWord[] = []): string {
  if (!text || !hits?.length) return escapeHtml(text ?? '')
  const words = wordsOf(text, hits)
  if (!words.length) return escapeHtml(text)
  // Every second part is a found word, because of the capturing group.
  return text
    .split(new RegExp(`(${words.map(escapeRegExp).join('|')})`))
    .map((part, i) =>
      i % 2 ? `<font color="#e87523">${escapeHtml(part)}</font>` : escapeHtml(part),
    )
    .join('')
}
