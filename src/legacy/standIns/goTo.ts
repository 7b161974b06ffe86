import { PACKAGENAME } from '../../core/env'
import { goTo as goToInBrowser } from '../../core/navigation/goTo'
import { getHashQuery, getRoutePath } from '../../core/page/url'
import { isApp } from '../../core/page/userAgent'
import { appBridge } from '../bridge/appBridge'
import { isLocalPage } from '../localPage'

/** The app shows the profiles of users in native pages, which check the login themselves. */
export const authorPagesNeedLogin = false

/** Routes for which an older page exists, by package. All other links open the newer page. */
const olderPages: Record<string, (route: string) => boolean> = {
  detail: () => true,
  index: (route) => route === '/hot',
  space: (route) => route === '/user',
}

export function toOlderPage(current: string): string {
  // The older pages show storage boxes, which are collections of posts, in the package "detail".
  const address = current.replace('/h5/index/new.html#/storebox', '/h5/detail/new.html#/list')
  const [, packageName] = /\/h5\/(\w+)\/new\.html/.exec(address) ?? []
  if (!olderPages[packageName]?.(getRoutePath(address))) return address
  const [file] = window.location.href.split('#')
  return isLocalPage() && packageName === PACKAGENAME
    ? address.replace(/^[^#]*/, file)
    : address.replace('/new.html', '/')
}

function nativePage(address: string) {
  const { maskId, tab, commentId, resourceId, type, keyword } = getHashQuery(address)
  if (address.includes('/h5/space/new.html#/mask') && maskId) {
    // With a `tab`, the link opens the profile's message board, or one entry of it.
    const params = tab ? { maskId, tab, commentId, resourceId } : { maskId }
    return { page: 'space', params }
  }
  if (/\/h5\/index\/new\.html#\/globalsearch/i.test(address))
    return { page: 'search', params: { name: type ?? '', keyword: keyword ?? '' } }
  return undefined
}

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
  // If the page is a post, the app expects its type along with the URL.
  else appBridge.openWebview(page, true, post?.templateType ?? post?.templateId)
}
