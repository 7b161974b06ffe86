import { eventBus } from '../state/events'
import type { HistoryRecord } from '../user/readPosts'

/** Masks are shown to signed-in users only. */
export const masksNeedLogin = true

const folderOf = ({ origin, pathname }: URL | Location) =>
  origin + pathname.slice(0, pathname.lastIndexOf('/') + 1)

/** Pages of this package share the document, whichever of the package's files it is. */
export const sharesDocument = (target: URL): boolean =>
  target.hash.startsWith('#/') && folderOf(target) === folderOf(window.location)

/**
 * Nothing but web pages is ever opened. In a shared document the page that opens another one lives on
 * and gets its result.
 */
export function goTo(
  address: string,
  routerType?: 'push' | 'replace',
  _post?: HistoryRecord,
): void {
  const target = new URL(address, window.location.href)
  if (!/^https?:$/.test(target.protocol)) return
  const next = sharesDocument(target) ? target.hash : target.href
  if (next === window.location.hash) eventBus.emit('sameAddress', undefined)
  if (routerType === 'replace') window.location.replace(next)
  else window.location.href = next
}
