import { escapeAttribute } from '../../core/text/markupText'

/** Splits HTML into text and tags in turn. Parts with an odd index are tags. */
export const splitTags = (html: string): string[] => html.split(/(<[a-z/!][^<>]*>)/i)

type Attributes = Record<string, string | number | null | undefined>

export function startTag(name: string, attributes: Attributes): string {
  const attributeTexts = Object.entries(attributes)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => ` ${key}="${escapeAttribute(String(value))}"`)
  return `<${name}${attributeTexts.join('')}>`
}

/** `content` is HTML and isn't escaped. */
export const element = (name: string, attributes: Attributes, content = ''): string =>
  `${startTag(name, attributes)}${content}</${name}>`

/** Replaces matches in the visible text, but not inside tags or entities like "&nbsp;". */
export function replaceInText(
  html: string,
  pattern: string,
  replace: (match: string, ...groups: string[]) => string,
): string {
  const patternOrEntity = new RegExp(`(${pattern})|&#?\\w+;`, 'g')
  const change = (text: string) =>
    text.replace(patternOrEntity, (match, wanted, ...groups) =>
      wanted === undefined ? match : replace(match, ...groups),
    )
  return splitTags(html)
    .map((part, i) => (i % 2 ? part : change(part)))
    .join('')
}
