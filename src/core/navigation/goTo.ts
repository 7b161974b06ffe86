import { eventBus } from '../state/events'
import type { HistoryRecord } from '../user/readPosts'

export const authorPagesNeedLogin = true

const folderOf = ({ origin, pathname }: URL | Location) =>
  origin + pathname.slice(0, pathname.lastIndexOf('/') + 1)

/** All routes in a folder are one single-page application, whatever HTML file their URLs name. */
export const sharesDocument = (target: URL): boolean =>
  target.hash.startsWith('#/') && folderOf(target) === folderOf(window.location)

/**
 * Opens web pages only: a `javascript:` URL would run a script. For pages of the same application
 * only the hash changes, so that the current page stays loaded and can receive a result.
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
