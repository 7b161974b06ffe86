import { textOfHtml } from '../../content/cards/cardTexts'
import type { EmojiItem } from '../../core/records'
import { emojiMarker } from '../../core/text/contentMarkers'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'

export type QuotePart =
  { kind: 'text' | 'capital'; text: string } | { kind: 'emoji'; emoji: EmojiItem; isFirst: boolean }

const NBSP = /\u00a0/g
/** One visible character: a letter with its accents, an emoji with all its parts, or a flag. */
const firstCharacter = /^(?:\p{RI}\p{RI}|.(?:[\p{M}\p{Emoji_Modifier}]|\u200d.)*)/su

/** Splits a quoted comment, so that its first character or emoji can be shown larger. */
export function quoteParts(content: string, emojis: readonly EmojiItem[]): QuotePart[] {
  // Most comments are plain text: skip the slow parsing, so that the list scrolls smoothly.
  let quoted = /[<&]/.test(content) ? textOfHtml(sanitizeHtml(content)) : content
  if (quoted.startsWith('\u00a0')) quoted = quoted.replace(NBSP, '')
  quoted = quoted.trim()

  const parts: QuotePart[] = []
  const addText = (text: string) => {
    const last = parts[parts.length - 1]
    if (last?.kind === 'text') last.text += text
    else if (text) parts.push({ kind: 'text', text })
  }
  // `split` returns the captured emoji codes at odd indexes.
  quoted.split(new RegExp(emojiMarker.source)).forEach((piece, i) => {
    const emoji = i % 2 ? emojis.find(({ code }) => code === piece) : undefined
    if (i % 2 === 0) addText(piece)
    else if (emoji) parts.push({ kind: 'emoji', emoji, isFirst: parts.length === 0 })
    else addText(`[emoji:${piece}]`)
  })

  const [first, ...rest] = parts
  if (first?.kind !== 'text') return parts
  const capital = firstCharacter.exec(first.text)?.[0] ?? ''
  const after = first.text.slice(capital.length)
  return [
    { kind: 'capital', text: capital },
    ...(after ? [{ kind: 'text' as const, text: after }] : []),
    ...rest,
  ]
}
