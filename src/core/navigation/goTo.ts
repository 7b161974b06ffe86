import type { HistoryRecord } from '../user/readPosts'

const folderOf = ({ origin, pathname }: URL | Location) => origin + pathname.replace(/[^/]*$/, '')

/**
 * Nothing but web pages is ever opened. Those of this package share the document, whichever of the
 * package's files it is: the page that opens another one lives on and gets its result.
 */
export function goTo(
  address: string,
  routerType?: 'push' | 'replace',
  _post?: HistoryRecord,
): void {
  const target = new URL(address, window.location.href)
  if (!/^https?:$/.test(target.protocol)) return
  const isHere = target.hash.startsWith('#/') && folderOf(target) === folderOf(window.location)
  const next = isHere ? target.hash : target.href
  if (routerType === 'replace') window.location.replace(next)
  else window.location.href = next
}
