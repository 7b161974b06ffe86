import { escapeAttribute } from '../../core/text/markupText'

/** Texts and tags in turn: every second part is a tag. */
export const splitTags = (html: string): string[] => html.split(/(<[a-z/!][^<>]*>)/i)

type Attributes = Record<string, string | number | null | undefined>

/** A start tag; attributes without a value are left out. */
export function startTag(name: string, attributes: Attributes): string {
  const written = Object.entries(attributes)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => ` ${key}="${escapeAttribute(String(value))}"`)
  return `<${name}${written.join('')}>`
}

/** An element as HTML; `content` is HTML already. */
export const element = (name: string, attributes: Attributes, content = ''): string =>
  `${startTag(name, attributes)}${content}</${name}>`

/** Replaces what a reader sees: never within a tag or an escape like "&nbsp;". */
export function replaceInText(
  html: string,
  pattern: string,
  replace: (match: string, ...groups: string[]) => string,
): string {
  const wantedOrEscape = new RegExp(`(${pattern})|&#?\\w+;`, 'g')
  const change = (text: string) =>
    text.replace(wantedOrEscape, (match, wanted, ...groups) =>
      wanted === undefined ? match : replace(match, ...groups),
    )
  return splitTags(html)
    .map((part, i) => (i % 2 ? part : change(part)))
    .join('')
}
