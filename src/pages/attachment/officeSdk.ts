/*
 * Loads the script of the office viewer on demand and returns the global object that it defines.
 * Callers must expect undefined: `loadOfficeSdk` skips the script if `isTrusted` refuses its
 * address.
 */
import { getStaticBaseUrl } from '../../core/env'
import { loadScript } from '../../core/page/timing'
import { baseUrlTable, IMAGE_HOST, OFFICE_SDK_URL } from '../../core/settings'

export interface WebOfficeSDK {
  config(options: {
    url: string
    mount: Element | null
    refreshToken: () => Promise<void>
    commandBars: { cmbId: string; attributes: { visible: boolean } }[]
  }): { setToken(token: ViewerToken): void }
}

export interface ViewerToken {
  token: string
  /** Milliseconds. */
  timeout: number
}

const FILE = '/js/web-office-sdk-v1.1.17.umd.js'

/** Scripts can change the whole page: load them only from this site or hosts in the settings. */
function isTrusted(url: string): boolean {
  // A relative address is resolved against the current page and so belongs to this site.
  const { origin, protocol } = new URL(url, window.location.href)
  if (origin === window.location.origin) return true
  // The slash after both sides makes the whole host count, not just its beginning. An empty
  // setting becomes "/" and matches no origin.
  const trustedUrls = [IMAGE_HOST, OFFICE_SDK_URL, ...Object.values(baseUrlTable)]
  return (
    protocol === 'https:' && trustedUrls.some((address) => `${address}/`.startsWith(`${origin}/`))
  )
}

const loaded = () => (window as { WebOfficeSDK?: WebOfficeSDK }).WebOfficeSDK

export async function loadOfficeSdk(): Promise<WebOfficeSDK | undefined> {
  const url = OFFICE_SDK_URL || getStaticBaseUrl() + FILE
  // Once the global object exists, further calls don't load the script again.
  if (!loaded() && isTrusted(url)) await loadScript(url)
  return loaded()
}
