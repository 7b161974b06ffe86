import { getStaticBaseUrl } from '../../core/env'
import { loadScript } from '../../core/page/timing'
import { baseUrlTable, IMAGE_HOST, OFFICE_SDK_URL } from '../../core/settings'

/** What this page uses of the office viewer, which another company makes. */
export interface WebOfficeSDK {
  config(options: {
    url: string
    mount: Element | null
    /** Called when the token runs out. */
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

/** A program gets the whole page, so it comes from the hosts of the settings alone, and unread. */
function isTrusted(url: string): boolean {
  const { origin, protocol } = new URL(url, window.location.href)
  if (origin === window.location.origin) return true
  const own = [IMAGE_HOST, OFFICE_SDK_URL, ...Object.values(baseUrlTable)]
  return protocol === 'https:' && own.some((address) => `${address}/`.startsWith(`${origin}/`))
}

const loaded = () => (window as { WebOfficeSDK?: WebOfficeSDK }).WebOfficeSDK

/** Loads the viewer once per document; nothing when it does not come. */
export async function loadOfficeSdk(): Promise<WebOfficeSDK | undefined> {
  const url = OFFICE_SDK_URL || getStaticBaseUrl() + FILE
  if (!loaded() && isTrusted(url)) await loadScript(url)
  return loaded()
}
