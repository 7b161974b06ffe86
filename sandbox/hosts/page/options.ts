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

/**
 * The frame that simulates a phone, or null. The sandbox's desktop site also shows this page in a
 * frame, but without a phone.
 */
export const phoneFrame = ((): HTMLElement | null => {
  const frame = frameOf(window)
  return frame?.dataset.host && !frame.dataset.pcSite ? frame : null
})()

/** The app that the closest frame simulates. Frames inside a page run in the page's app. */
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
  const requested = asKind(addressOption('host'))
  if (requested && window === window.parent && requested !== 'pc')
    writeCookie('sandbox_host', requested)
  // The frame has priority over the cookie: frames side by side can simulate different apps.
  const chosen =
    requested ?? asKind(framedKind()) ?? asKind(readCookie('sandbox_host')) ?? 'browser'
  // Only apps that run mini-programs open `pexa.html`.
  const needsRuntime = !requested && window.location.pathname.endsWith('/pexa.html')
  return needsRuntime && chosen !== 'app' ? 'messenger' : chosen
}

export const kind = chooseKind()
/** An old version of the community's app. `olderBridge.ts` simulates its functions. */
export const isLegacyApp = kind === 'legacy-app'
export const inApp = kind === 'app' || kind === 'app-web' || isLegacyApp
export const hasRuntime = kind === 'messenger' || kind === 'app'

const user = addressOption('user')
if (user) writeCookie('sandbox_user', user)

type Device = 'android' | 'ios' | 'corvel'
const requested = addressOption('device') ?? readCookie('sandbox_device')
if (addressOption('device')) writeCookie('sandbox_device', addressOption('device') ?? '')
export const device = (['android', 'ios', 'corvel'] as Device[]).find((name) => name === requested)

/** Removes stored options from the URL, or each reload would overwrite later choices with them. */
export function forgetStoredOptions(): void {
  const stored = ['user', 'device', 'dark', 'font', 'admin', 'basic']
  if (!stored.some((name) => address.has(name))) return
  for (const name of stored) address.delete(name)
  const { pathname, hash } = window.location
  const search = address.toString()
  history.replaceState(history.state, '', pathname + (search && `?${search}`) + hash)
}
