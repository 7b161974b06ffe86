/*
 * Converts the raw text of a board entry into HTML. Entities are decoded first, then `special`
 * finds mentions, emojis, URLs and `<em>` tags. `render` converts these, and everything between
 * them is escaped.
 */
import { renderMentions } from '../../../content/text/mentions'
import type { EmojiItem } from '../../../core/records'
import { toProxyImageUrl } from '../../../core/requests'
import { emojiMarker, mentionMarker } from '../../../core/text/contentMarkers'
import { escapeAttribute, escapeHtml } from '../../../core/text/markupText'

/**
 * `\w` covers only ASCII letters here, so a URL ends where Chinese text follows without a space.
 */
const address = /https?:\/\/[\w-]+[\w\-+&@#/%?=~|!:,.;]+/
const special = new RegExp(
  [mentionMarker, emojiMarker, address, /<\/?em>/].map(({ source }) => `(?:${source})`).join('|'),
  'g',
)

/**
 * The text is replaced in one pass: "&amp;lt;" becomes "&lt;", not "<".
 */
const entities: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', nbsp: ' ' }
/** Our editor sends "<" as "&lt;", other clients send it unchanged. Users see "<" in both cases. */
const decodeEntities = (text: string): string =>
  text.replace(/&(lt|gt|amp|quot|nbsp);/g, (_, name: string) => entities[name])

function emojiImage(marker: string, emojis: EmojiItem[]): string {
  const code = emojiMarker.exec(marker)?.[1] ?? ''
  const emoji = emojis.find((item) => item.code === code)
  if (!emoji) return escapeHtml(marker)
  const name = escapeAttribute(code)
  const src = escapeAttribute(toProxyImageUrl(emoji.url))
  const type = escapeAttribute(String(emoji.type))
  return `<img class="emoji" src="${src}" data-emoji-type="${type}" data-class="editor-emoji-insert" alt="${name}" data-code="${name}">`
}

function render(part: string, emojis: EmojiItem[]): string {
  // Escaped before the link is built, since escaping afterwards would also hit the tags of the
  // link.
  if (part.startsWith('[at:')) return renderMentions(escapeHtml(part))
  if (part.startsWith('[emoji:')) return emojiImage(part, emojis)
  if (part.startsWith('<')) return part
  const href = escapeAttribute(part)
  return `<a class="system_a_link" target="_blank" data-href="${href}">${escapeHtml(part)}</a>`
}

/** Converts text with markers for mentions and emojis into HTML. Keeps `<em>` for highlights. */
export function boardTextHtml(content: string | undefined, emojis: EmojiItem[] = []): string {
  const text = decodeEntities(content ?? '')
  let html = ''
  let done = 0
  // `special` is global and keeps its `lastIndex` between calls. The loop must run until there is
  // no match, which resets it to 0; leaving early would make the next text start in the middle.
  for (let match = special.exec(text); match; match = special.exec(text)) {
    html += escapeHtml(text.slice(done, match.index)) + render(match[0], emojis)
    done = match.index + match[0].length
  }
  return html + escapeHtml(text.slice(done))
}
