import { PACKAGENAME } from '../core/env'
import type { goTo as currentGoTo } from '../core/navigation/goTo'
import { getHashQuery, getRoutePath } from '../core/url'
import { appBridge } from './bridge/appBridge'
import { isLocalPage } from './localPage'

/** Routes that have an older page; all others open in their current one. */
const olderPages: Record<string, (route: string) => boolean> = {
  detail: () => true,
  index: (route) => route === '/hot',
  space: (route) => ['/user', '/setting'].includes(route),
}

/** The folder's own page is the older one; a package that the app brought along is read there. */
export function toOlderPage(address: string): string {
  const [, packageName] = /\/h5\/(\w+)\/new\.html/.exec(address) ?? []
  if (!olderPages[packageName]?.(getRoutePath(address))) return address
  const [file] = window.location.href.split('#')
  return isLocalPage() && packageName === PACKAGENAME
    ? address.replace(/^[^#]*/, file)
    : address.replace('/new.html', '/')
}

/** Opens a page of the app over this one. */
export const goTo: typeof currentGoTo = (address, routerType) => {
  const target = new URL(address, window.location.href)
  if (!/^https?:$/.test(target.protocol)) return
  const page = toOlderPage(target.href)
  const query = getHashQuery(page)
  if (routerType === 'replace') window.location.replace(page)
  else if (page.includes('/h5/space/new.html#/mask') && query.maskId) {
    appBridge.openPage({ page: 'space', params: { maskId: query.maskId } })
  } else appBridge.openWebview(page)
}
