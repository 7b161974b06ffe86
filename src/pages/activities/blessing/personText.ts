/*
 * Writes a person as name and number, and cuts a line into pieces that match a search word or
 * don't.
 */
import type { UserSuggestion } from '../../../core/records'

export const personText = ({ nameCn, nameEn, employeeNumber }: UserSuggestion): string =>
  [nameCn || nameEn, employeeNumber].filter(Boolean).join(' ')

export function splitByWord(line: string, word: string): { piece: string; isHit: boolean }[] {
  const wanted = word.toLowerCase()
  // An empty word would be found again and again without progress, and the loop below would not
  // end.
  if (!wanted) return [{ piece: line, isHit: false }]
  const pieces: { piece: string; isHit: boolean }[] = []
  const low = line.toLowerCase()
  let from = 0
  // Case is ignored, but pieces keep it: "Anna" with "an" gives the hit "An" and the rest "na".
  for (let hit = low.indexOf(wanted); hit >= 0; hit = low.indexOf(wanted, from)) {
    pieces.push({ piece: line.slice(from, hit), isHit: false })
    from = hit + wanted.length
    pieces.push({ piece: line.slice(hit, from), isHit: true })
  }
  return [...pieces, { piece: line.slice(from), isHit: false }].filter(({ piece }) => piece)
}
