import { getUrlParam } from '../../../core/page/url'
import type { SystemMessage } from '../../../core/records'
import { formatRelativeTime } from '../../../core/text/dates'
import { escapeAttribute } from '../../../core/text/markupText'
import { escapeKeepingMarks } from '../messageText'

const LONGEST_TITLE = 7

/** A post's title between its marks: "《四月的登山…》". */
const shorten = (text: string): string =>
  text.length > LONGEST_TITLE && text.includes('《') ? `${text.slice(0, 6)}...》` : text

const span = (className: string, text: string, id = '') =>
  `<span class="${className}"${id && ` id="${escapeAttribute(id)}"`}>${text}</span>`

function linkHtml(address: string, value: string): string {
  const isBoardEntry = getUrlParam(address, 'resourceType') === 'MESSAGE_BOARD'
  const maskId = getUrlParam(address, 'maskId')
  const text = escapeKeepingMarks(value)
  if (isBoardEntry) {
    return span('link a-mask-message-board', text, getUrlParam(address, 'resourceId'))
  }
  if (maskId) return span('link a-mask', text, maskId)
  const attributes = `class="a-color" target="_blank" href="${escapeAttribute(address)}"`
  return `<a ${attributes}>${escapeKeepingMarks(shorten(value))}</a>`
}

function valueHtml(name: string, value: string, address?: string): string {
  if (name === 'maskName') return span('dimmed', escapeKeepingMarks(value))
  if (name === 'endTime') return span('dimmed', formatRelativeTime(value, true))
  return address ? linkHtml(address, value) : span('value', escapeKeepingMarks(value))
}

/** The notice with its values in place, as HTML to be sanitised. */
export function noticeHtml(body?: Partial<SystemMessage['body']>): string {
  const { content = '', mapping } = body ?? {}
  if (!mapping) return content
  // In one go: a value may look like a place for another one.
  return content.replace(/\$\{([^{}]*)\}/g, (place, name) => {
    if (!Object.prototype.hasOwnProperty.call(mapping, name)) return place
    const { value, jumpUrl } = mapping[name] ?? {}
    return valueHtml(name, String(value ?? ''), jumpUrl)
  })
}
