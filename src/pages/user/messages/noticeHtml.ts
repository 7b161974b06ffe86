/*
 * Fills the placeholders of a system notice with HTML. `noticeHtml` finds each `${name}` and
 * passes its value to `valueHtml`, which chooses the style by name and hands values with an
 * address to `linkHtml`. Links to a mask or a board entry become spans whose class and id tell the
 * click handler what to open; other addresses become real links.
 */
import { getUrlParam } from '../../../core/page/url'
import type { SystemMessage } from '../../../core/records'
import { formatRelativeTime } from '../../../core/text/dates'
import { escapeAttribute } from '../../../core/text/markupText'
import { escapeKeepingMarks } from '../messageText'

const LONGEST_TITLE = 7

/** Shortens a post's title in a notice: "《四月的登山...》". */
const shorten = (text: string): string =>
  text.length > LONGEST_TITLE && text.includes('《') ? `${text.slice(0, 6)}...》` : text

/**
 * `text` must already be HTML, since only `id` is escaped here. An empty id leaves out the
 * attribute.
 */
const span = (className: string, text: string, id = '') =>
  `<span class="${className}"${id && ` id="${escapeAttribute(id)}"`}>${text}</span>`

function linkHtml(address: string, value: string): string {
  const isBoardEntry = getUrlParam(address, 'resourceType') === 'MESSAGE_BOARD'
  const maskId = getUrlParam(address, 'maskId')
  const text = escapeKeepingMarks(value)
  // Must come before the `maskId` check: the address of a board entry can carry a `maskId` too,
  // and would then open the mask instead of the entry.
  if (isBoardEntry) {
    return span('link a-mask-message-board', text, getUrlParam(address, 'resourceId'))
  }
  if (maskId) return span('link a-mask', text, maskId)
  const attributes = `class="a-color" target="_blank" href="${escapeAttribute(address)}"`
  // Shortened before escaping, because a cut through escaped text could split an entity such as
  // `&amp;`.
  return `<a ${attributes}>${escapeKeepingMarks(shorten(value))}</a>`
}

function valueHtml(name: string, value: string, address?: string): string {
  if (name === 'maskName') return span('dimmed', escapeKeepingMarks(value))
  if (name === 'endTime') return span('dimmed', formatRelativeTime(value, true))
  return address ? linkHtml(address, value) : span('value', escapeKeepingMarks(value))
}

/** Returns the notice with its values as HTML, which must still be sanitised. */
export function noticeHtml(body?: Partial<SystemMessage['body']>): string {
  const { content = '', mapping } = body ?? {}
  if (!mapping) return content
  // Replaces all placeholders in one pass, because a value may look like a placeholder.
  return content.replace(/\$\{([^{}]*)\}/g, (placeholder, name) => {
    // Looks at own keys only, so `${constructor}` stays as text instead of finding an inherited
    // property.
    if (!Object.prototype.hasOwnProperty.call(mapping, name)) return placeholder
    const { value, jumpUrl } = mapping[name] ?? {}
    return valueHtml(name, String(value ?? ''), jumpUrl)
  })
}
