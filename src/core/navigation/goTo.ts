import { eventBus } from '../state/events'
import type { HistoryRecord } from '../user/readPosts'

export const masksNeedLogin = true

const folderOf = ({ origin, pathname }: URL | Location) =>
  origin + pathname.slice(0, pathname.lastIndexOf('/') + 1)

/** All pages of a package share one document, even if their URLs name different HTML files. */
export const sharesDocument = (target: URL): boolean =>
  target.hash.startsWith('#/') && folderOf(target) === folderOf(window.location)

/**
 * Opens web pages only, no other schemes. Pages of the same package open by their hash alone: the
 * current page stays loaded and can receive a result.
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
