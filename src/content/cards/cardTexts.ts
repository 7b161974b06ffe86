import { cardRules } from '#cardRules'
import { escapeHtml } from '../../core/text/markupText'
import type { CardItem } from './cardItem'

const ENDED = 2

/** Returns the title as HTML. Subscription messages already contain HTML with marked words. */
export function cardTitle(
  item: CardItem,
  list: { isSubject?: boolean; isSubscribedMessage?: boolean } = {},
): string {
  const title = item.title ?? ''
  if (list.isSubscribedMessage) return title
  const html = list.isSubject ? escapeHtml(title) : cardRules.titleOf(item)
  return Number(item.expireStatus) === ENDED ? `[已结束]${html}` : html
}

export function textOfHtml(html = ''): string {
  const { body } = document.implementation.createHTMLDocument('')
  body.innerHTML = html
  return body.textContent ?? ''
}

/**
 * Removes the first `count` characters, so that a card has space for the first word marked with
 * `<font>`. Tags and entities stay complete.
 */
export function cutBeforeMark(html: string, count: number): string {
  const { body } = document.implementation.createHTMLDocument('')
  body.innerHTML = html
  const mark = body.querySelector('font')
  const texts = document.createTreeWalker(body, NodeFilter.SHOW_TEXT)
  let remaining = count
  while (remaining > 0 && texts.nextNode() && !mark?.contains(texts.currentNode)) {
    const node = texts.currentNode as Text
    const letters = Array.from(node.data)
    node.data = letters.slice(remaining).join('')
    remaining -= letters.length
  }
  return `...${body.innerHTML}`
}

export function lengthBeforeMark(html: string): number {
  const start = html.search(/<font\b/i)
  return start < 0 ? 0 : Array.from(textOfHtml(html.slice(0, start))).length
}
