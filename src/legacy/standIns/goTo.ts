import { PACKAGENAME } from '../../core/env'
import { goTo as goToInBrowser } from '../../core/navigation/goTo'
import { getHashQuery, getRoutePath } from '../../core/page/url'
import { isApp } from '../../core/page/userAgent'
import { appBridge } from '../bridge/appBridge'
import { isLocalPage } from '../localPage'

/** Masks are pages of the app, which knows itself who may see what. */
export const masksNeedLogin = false

/** Routes that have an older page; all others open in their current one. */
const olderPages: Record<string, (route: string) => boolean> = {
  detail: () => true,
  index: (route) => route === '/hot',
  space: (route) => route === '/user',
}

/** The folder's own page is the older one; a package that the app brought along is read there. */
export function toOlderPage(current: string): string {
  // Storage boxes lie in another package here.
  const address = current.replace('/h5/index/new.html#/storebox', '/h5/detail/new.html#/list')
  const [, packageName] = /\/h5\/(\w+)\/new\.html/.exec(address) ?? []
  if (!olderPages[packageName]?.(getRoutePath(address))) return address
  const [file] = window.location.href.split('#')
  return isLocalPage() && packageName === PACKAGENAME
    ? address.replace(/^[^#]*/, file)
    : address.replace('/new.html', '/')
}

/** What the app draws itself, as its own pages want to be asked for. */
function nativePage(address: string) {
  const { maskId, tab, commentId, resourceId, type, keyword } = getHashQuery(address)
  if (address.includes('/h5/space/new.html#/mask') && maskId) {
    // A message board opens at one of its entries.
    const params = tab ? { maskId, tab, commentId, resourceId } : { maskId }
    return { page: 'space', params }
  }
  if (/\/h5\/index\/new\.html#\/globalsearch/i.test(address))
    return { page: 'search', params: { name: type ?? '', keyword: keyword ?? '' } }
  return undefined
}

/** Opens a page of the app over this one. */
export const goTo: typeof goToInBrowser = (address, routerType, post) => {
  if (!isApp()) {
    goToInBrowser(address, routerType)
    return
  }
  const target = new URL(address, window.location.href)
  if (!/^https?:$/.test(target.protocol)) return
  const page = toOlderPage(target.href)
  const native = nativePage(page)
  if (routerType === 'replace') window.location.replace(page)
  else if (native) appBridge.openPage(native)
  // The app prepares itself for the kind of post.
  else appBridge.openWebview(page, true, post?.templateType ?? post?.templateId)
}
