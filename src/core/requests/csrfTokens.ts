/*
 * Keeps a CSRF token for each group of services and adds it to request headers. `tokenKindOf`
 * picks the group by URL, and `buildAuthHeaders` inserts the token that `getCsrfToken` finds in
 * memory or in sessionStorage. `refreshCsrfToken` sends the current token to get a new one;
 * meanwhile `waitForRefresh` returns the promise of that request.
 */
import { getCommonHeaders, type HeaderRecord } from '../host/commonHeaders'
import { sendOnce } from './httpClient'

/**
 * The objects of this type are also map keys, compared by identity: a copy would have neither
 * token nor running refresh.
 */
interface TokenKind {
  key: string
  header: string
  refresh: { method: string; url: string; field: string }
}

const community: TokenKind = {
  key: 'TOKENKEYCONST',
  header: 'QZ-XSRF-TOKEN',
  refresh: { method: 'post', url: '/qzperson/v1/csrf-token', field: 'token' },
}
const people: TokenKind = {
  key: 'QELVOR_PEOPLE_TOKEN_KEY',
  header: 'QZ-XSRF-TOKEN',
  refresh: { method: 'post', url: '/enperson/v1/csrf-token', field: 'token' },
}
const newspaper: TokenKind = {
  key: 'PAPER_TOKEN_KEY',
  header: 'x-csrf-token',
  refresh: { method: 'get', url: '/paper/services/v1/csrf-token/refresh', field: 'csrfToken' },
}

/**
 * A full URL on the page's own origin is reduced to its path first. On any other origin, "/paper/"
 * isn't recognised.
 */
export function tokenKindOf(url: string): TokenKind {
  const { origin } = window.location
  const path = url.startsWith(origin) ? url.slice(origin.length) : url
  if (path.startsWith('/paper/')) return newspaper
  return url.endsWith('/enperson/user/v1/default/emoji/use') ? people : community
}

const tokens = new Map<TokenKind, string>()

/**
 * Remembers an empty token too, so sessionStorage is read at most once per kind, even if it is
 * blocked.
 */
export function getCsrfToken(kind: TokenKind): string {
  if (!tokens.has(kind)) {
    try {
      tokens.set(kind, window.sessionStorage.getItem(kind.key) ?? '')
    } catch {
      tokens.set(kind, '')
    }
  }
  return tokens.get(kind)!
}

function saveCsrfToken(kind: TokenKind, token: string): void {
  // Memory comes first: the new token is used even if storing it fails.
  tokens.set(kind, token)
  try {
    window.sessionStorage.setItem(kind.key, token)
  } catch (error) {
    console.error(error)
  }
}

/** The value itself can contain "=": Base64 tokens can end with it. */
export function getCookie(name: string): string {
  for (const item of document.cookie.split(';')) {
    const [key, ...value] = item.split('=')
    if (key.trim() === name.trim()) return value.join('=')
  }
  return ''
}

function preferredLanguage(): string {
  let language = ''
  try {
    language = window.localStorage.getItem('lang') ?? ''
  } catch {
    // Storage is blocked: use the default.
  }
  return language.includes('en') ? 'en-US,en;q=0.8' : 'zh-CN,zh;q=0.9'
}

export function buildAuthHeaders(headers: HeaderRecord, kind: TokenKind): HeaderRecord {
  const auth: HeaderRecord = {
    ...headers,
    HttpOnly: true,
    Secure: true,
    'Accept-Language': preferredLanguage(),
    [kind.header]: getCsrfToken(kind),
  }
  if (kind !== newspaper) auth['X-XSRF-TOKEN'] = getCookie('X-XSRF-TOKEN')
  return auth
}

const running = new Map<TokenKind, Promise<void>>()

export const waitForRefresh = (kind: TokenKind): Promise<void> | undefined => running.get(kind)

export function refreshCsrfToken(kind: TokenKind, timeout: number): Promise<void> {
  const refresh = async () => {
    const { method, url, field } = kind.refresh
    const headers = buildAuthHeaders(getCommonHeaders(), kind)
    const { body } = await sendOnce({ method, url, headers, timeout })
    const answer = body as { status?: string; data?: Record<string, string> } | undefined
    const token = answer?.status === '0' && answer.data?.[field]
    // Without a new token the old one stays, and the promise resolves all the same.
    if (token) saveCsrfToken(kind, token)
    running.delete(kind)
  }
  // Simultaneous calls share one request, with the timeout of the first. `refresh` deletes its
  // entry only after an await, thus after the `set` below.
  const current = running.get(kind) ?? refresh()
  running.set(kind, current)
  return current
}
