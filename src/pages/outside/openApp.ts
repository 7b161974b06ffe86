/*
 * Reads the target from a guest page's address, checks it against the known origins, and builds
 * the addresses that open it in the app.
 */
import { safeDecode } from '../../core/page/url'
import { isCorvel } from '../../core/page/userAgent'
import { APP_ANDROID_ID, APP_CORVEL_ID, baseUrlTable, PEXA_GATEWAY_HOST } from '../../core/settings'

export function readGuestTarget(address: string): string {
  // Only the first `guest?url=` separates; later ones belong to the target and are put back by the
  // join. Without any, the target is empty and refused.
  const [, ...rest] = address.split('guest?url=')
  return checkGuestTarget(safeDecode(rest.join('guest?url=')))
}

export function checkGuestTarget(target: string): string {
  if (!/^https?:\/\//.test(target)) return ''
  // Open only the community's own pages: anybody can create such a link, and users would trust it.
  const origins = [window.location.origin, ...Object.values(baseUrlTable)]
  try {
    // The whole origin is compared, so a different port or a longer host name does not match.
    return origins.includes(new URL(target).origin) ? target : ''
  } catch {
    return ''
  }
}

export const openAppAddress = (target: string): string =>
  isCorvel()
    ? `openzefora://${APP_CORVEL_ID}?url=${encodeURIComponent(target)}`
    : `openzefora://${APP_ANDROID_ID}?${encodeURIComponent(JSON.stringify({ url: target }))}`

export const downloadPage = `${PEXA_GATEWAY_HOST}/m/servlet/show?name=zefApp`
