/*
 * Reads and builds addresses whose route and query stand after the "#". Reading splits the text
 * first and decodes each key and value afterwards, so escaped separators stay part of the values.
 * Building goes the other way: `appendQuery` escapes the values, `buildHashUrl` puts the route
 * behind the current page's address, and `openUrl` checks the scheme before it navigates.
 */
import { isPexa } from '../env'

/**
 * Null stands for a key without "=", and an array for a repeated key.
 */
export type QueryValue = string | null | (string | null)[]
export type Query = Record<string, QueryValue>

/**
 * Returns the text between the first and the second mark, or the whole text if there is no mark.
 */
const between = (text: string, mark: string): string => {
  const parts = text.split(mark)
  return parts.length > 1 ? parts[1] : text
}

/**
 * A malformed escape such as a lone "%" makes `decodeURIComponent` throw; the text then stays as
 * it is.
 */
export function safeDecode(value: unknown): string {
  const text = String(value)
  try {
    return decodeURIComponent(text)
  } catch (error) {
    console.error(error)
    return text
  }
}

/**
 * `#/list?a=1&a=2&b` gives `a` as `['1', '2']` and `b` as null.
 */
export function getHashQuery(address = window.location.href): Query {
  const route = between(address, '#')
  const query: Query = {}
  const text = route.includes('?') ? between(route, '?') : ''
  if (!text) return query
  for (const item of text.split('&')) {
    // Must come before the decoding, or an escaped plus, `%2B`, would become a space too.
    const spaced = item.replace(/\+/g, ' ')
    const end = spaced.indexOf('=')
    const key = safeDecode(end < 0 ? spaced : spaced.slice(0, end))
    const value = end < 0 ? null : safeDecode(spaced.slice(end + 1))
    const seen = query[key]
    // Looks at own keys only, as a name like `toString` would otherwise seem to be present
    // already.
    if (!Object.prototype.hasOwnProperty.call(query, key)) query[key] = value
    else query[key] = Array.isArray(seen) ? [...seen, value] : [seen, value]
  }
  return query
}

/**
 * The last value of a repeated key wins. A missing key and a key without a value both give an
 * empty text.
 */
export function getQueryText(key: string, query: Query = getHashQuery()): string {
  const value = query[key]
  return (Array.isArray(value) ? value[value.length - 1] : value) ?? ''
}

export const getRoutePath = (address = window.location.href): string =>
  between(address, '#').split('?')[0]

/** Escapes characters that have a meaning in a query, but not the "%" of existing escapes. */
const escapeQueryText = (text: string): string =>
  text
    .replace(/%(?![0-9a-f]{2})/gi, '%25')
    .replace(/\+/g, '%2B')
    .replace(/&/g, '%26')
    .replace(/\?/g, '%3F')
    .replace(/#/g, '%23')

/**
 * Escapes text values but not keys: `a&b` becomes `a%26b`, and `50%` becomes `50%25`, while an
 * existing `%20` stays. Null and undefined give an empty value.
 */
export function appendQuery(path: string, query?: object | null): string {
  if (!path || !query) return path
  return Object.entries(query).reduce((result, [key, value]) => {
    const text = typeof value === 'string' ? escapeQueryText(value) : String(value ?? '')
    return `${result}${result.includes('?') ? '&' : '?'}${key}=${text}`
  }, path)
}

export interface RouteTarget {
  path?: string
  query?: Record<string, unknown>
}

function buildHashUrl({ path = '/', query = {} }: RouteTarget = {}): string {
  if (path.startsWith('http')) return path
  const { origin, pathname, search } = window.location
  const file = origin + pathname + (isPexa ? search : '')
  return `${file}#${appendQuery(path, query)}`
}

export function openUrl(
  target: string | RouteTarget | undefined,
  mode: 'new' | 'replace' | 'push' = 'new',
): void {
  if (!target) return
  // A text that is neither a web address nor starts with "/" leads to the start route "/".
  let address: string
  if (typeof target !== 'string') address = buildHashUrl(target)
  else if (/^https?:\/\//.test(target)) address = target
  else if (target.startsWith('/'))
    address = `${window.location.origin}${window.location.pathname}#${target}`
  else address = buildHashUrl()
  // The URL may come from outside: open only web pages, never `javascript:`.
  if (!/^https?:\/\//.test(address)) return

  if (mode === 'replace') window.location.replace(address)
  else if (mode === 'push') window.location.assign(address)
  else if (mode === 'new') {
    const opened = window.open(address)
    // Cuts the new page's access to this window. `window.open` returns null if the browser blocks
    // the popup.
    if (opened) opened.opener = null
  }
}

/** A value of the URL's query, without decoding it. */
export function getUrlParam(address: string, key: string): string | undefined {
  if (!address) return ''
  let found: string | undefined
  for (const item of (address.split('?')[1] ?? '').split('&')) {
    const [name, value] = item.split('=')
    if (name === key) found = value
  }
  return found
}

export const getDataHref = (element?: Element | null): string | undefined =>
  element?.getAttribute('data-href') ?? undefined
