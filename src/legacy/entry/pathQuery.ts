/**
 * Splits an address into the path and decoded query of its hash route: `#/index?uuid=1` gives
 * `/index` and `{ uuid: '1' }`. Without a `#`, the path is empty and the query is the address's
 * own.
 */
export type Query = Record<string, string>

function decode(text: string): string {
  try {
    // Throws on a malformed escape such as `%zz`; the text is then kept undecoded.
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

export function parsePathQuery(address = window.location.href): { path: string; query: Query } {
  const mark = address.indexOf('#')
  const route = mark < 0 ? '' : address.slice(mark + 1)
  const [, text = ''] = (mark < 0 ? address : route).split('?')
  const query: Query = {}
  for (const piece of text ? text.split('&') : []) {
    const spaced = piece.replace(/\+/g, ' ')
    const end = spaced.indexOf('=')
    const key = decode(end < 0 ? spaced : spaced.slice(0, end))
    query[key] = end < 0 ? '' : decode(spaced.slice(end + 1))
  }
  return { path: route.split('?')[0], query }
}
