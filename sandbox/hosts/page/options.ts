import type { HostKind } from './types'

const address = new URLSearchParams(window.location.search)

function readCookie(name: string): string | undefined {
  const entry = document.cookie.split('; ').find((text) => text.startsWith(`${name}=`))
  return entry?.slice(name.length + 1)
}

export function writeCookie(name: string, value: string): void {
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store is missing in older browsers.
  document.cookie = `${name}=${value}; path=/; max-age=31536000`
}

export const addressOption = (name: string): string | null => address.get(name)

function frameOf(page: Window): HTMLElement | null {
  try {
    return page.frameElement as HTMLElement | null
  } catch {
    return null
  }
}

/** The frame that plays the phone for this page; the PC site's frame is a real one. */
export const ownFrame = ((): HTMLElement | null => {
  const frame = frameOf(window)
  return frame?.dataset.host && !frame.dataset.pcSite ? frame : null
})()

/** Frames that a page opens itself are in the same host as the page. */
function framedKind(): string | undefined {
  for (let page: Window = window; page !== page.parent; page = page.parent) {
    const frame = frameOf(page)
    if (frame?.dataset.host) return frame.dataset.host
  }
}

const kinds: HostKind[] = [
  'browser',
  'messenger',
  'app',
  'legacy-app',
  'messenger-web',
  'app-web',
  'pc',
]
const asKind = (text?: string | null) => kinds.find((kind) => kind === text)

function chooseKind(): HostKind {
  // Frames side by side may play different hosts, so a frame's own mark wins over the cookie.
  const named = asKind(addressOption('host'))
  if (named && window === window.parent && named !== 'pc') writeCookie('sandbox_host', named)
  const chosen = named ?? asKind(framedKind()) ?? asKind(readCookie('sandbox_host')) ?? 'browser'
  // This entry page is only ever opened by a runtime.
  const needsRuntime = !named && window.location.pathname.endsWith('/pexa.html')
  return needsRuntime && chosen !== 'app' ? 'messenger' : chosen
}

export const kind = chooseKind()
/** The community app as it was: its pages know the older bridge only. */
export const isLegacyApp = kind === 'legacy-app'
export const inApp = kind === 'app' || kind === 'app-web' || isLegacyApp
export const hasRuntime = kind === 'messenger' || kind === 'app'

const user = addressOption('user')
if (user) writeCookie('sandbox_user', user)

type Device = 'android' | 'ios' | 'corvel'
const named = addressOption('device') ?? readCookie('sandbox_device')
if (addressOption('device')) writeCookie('sandbox_device', addressOption('device') ?? '')
export const device = (['android', 'ios', 'corvel'] as Device[]).find((name) => name === named)

/** Options that are stored once would, left in the address, undo later choices at each reload. */
export function forgetStoredOptions(): void {
  const stored = ['user', 'device', 'dark', 'font', 'admin', 'basic']
  if (!stored.some((name) => address.has(name))) return
  for (const name of stored) address.delete(name)
  const { pathname, hash } = window.location
  const search = address.toString()
  history.replaceState(history.state, '', pathname + (search && `?${search}`) + hash)
}
