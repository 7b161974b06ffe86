import { COMPANY_DOMAIN } from '../../../core/settings'
import { appInfo } from '../../../core/state/app'

const linkForm = /(https?|ftp|file):\/\/[-A-Za-z0-9+&@#/%?=~_|!:,.;]+[-A-Za-z0-9+&@#/%=~_|]/

/** `isOwn`: the site belongs to the company. Returns null if `given` is no web link. */
export function readRelatedLink(given: string): { url: string; isOwn: boolean } | null {
  const url = given.startsWith('//') ? `http:${given}` : given
  if (!linkForm.test(url)) return null
  try {
    const { protocol, hostname, origin } = new URL(url)
    if (!/^https?:$/.test(protocol)) return null
    const isOwn =
      origin === appInfo.baseUrl ||
      hostname === COMPANY_DOMAIN ||
      hostname.endsWith(`.${COMPANY_DOMAIN}`)
    return { url, isOwn }
  } catch {
    return null
  }
}
