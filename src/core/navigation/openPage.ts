import { authorPagesNeedLogin, goTo } from '#goTo'
import { host, hostManagesPages } from '#host'
import { isPexa, lang } from '../env'
import { extBridge } from '../host/extBridge'
import { pexaHost } from '../host/pexaHost'
import { CALLBACK_ID_PREFIX } from '../host/storageKeys'
import { openReplyIframe, postUrlToTopWindow } from '../host/topWindow'
import { getQueryText, getRoutePath } from '../page/url'
import { isApp, isInIframe, isMobile } from '../page/userAgent'
import { withTimeout } from '../page/withTimeout'
import { toastIfOffline } from '../requests/failureToasts'
import { withLoadingSign } from '../requests/withLoadingSign'
import { pagesAwaitingResult } from '../state/pagesAwaitingResult'
import { isKnownGuest } from '../state/session'
import { waitForUser } from '../user/whenUserKnown'
import { getPackageAppId } from './appIds'
import { awaitBackData, readBackData } from './backData'
import { resolveRedirectUrl, rewriteTopicUrl } from './currentTarget'
import { sharesDocument } from './goTo'
import { isServedHere, matchMaskLink, resolveLinkRoute } from './linkRoutes'
import { setNextPagePresetData } from './nextPage'
import { buildPackageUrl } from './packageUrl'
import type { NavigationOptions } from './types'

interface Opening extends NavigationOptions {
  target: string
  backId: string
}

const DOUBLE_TAP_TIME = 500

/**
 * Storage key for the result of the next page. Its number is one higher than in this page's own
 * key, so that pages opened from each other have different keys.
 */
function reserveBackId(): string {
  const [, number] = getQueryText('backId').split(CALLBACK_ID_PREFIX)
  return CALLBACK_ID_PREFIX + (/^\d+$/.test(number ?? '') ? Number(number) + 1 : 0)
}

interface Navigation {
  target: string
  /** `performance.now()` at the tap. Reset when the page opens, to ignore taps right after that. */
  since: number
  isPending: boolean
}
let latest: Navigation | undefined

function startNavigation(options: NavigationOptions): Navigation | undefined {
  const { url, packageName, query, qzPage, routerType } = options
  const target = JSON.stringify([url, packageName, { ...query, backId: undefined }, qzPage])
  const now = performance.now()
  const isSame = latest?.target === target
  // A page may redirect right after the tap that opened it: that is no double tap.
  const isTap = routerType !== 'replace'
  if (latest && (isTap || isSame) && now - latest.since < DOUBLE_TAP_TIME) return undefined
  if (latest?.isPending && isSame) return undefined
  latest = { target, since: now, isPending: true }
  return latest
}

/** Opens nothing if the user leaves the page or taps another link before the target is found. */
export async function openPage<T = unknown>(
  options: NavigationOptions,
  isStillHere: () => boolean,
): Promise<T | undefined> {
  const { url = '', query, packageName, qzPage, nextPage } = options
  if (!qzPage && !/^(\/|http)/.test(url)) return undefined
  const navigation = startNavigation(options)
  if (!navigation) return undefined
  // Log only the name of a native page: its other fields may contain a mail address.
  const page = { url, query, packageName, qzPage: qzPage?.name, hasClick: true }
  host.logInfo('openWebview-init', page)

  const isCurrent = () => latest === navigation && isStillHere()
  let opening: Opening
  try {
    opening = await withLoadingSign(findTarget(options), isCurrent)
    if (!isCurrent()) return undefined
    await withTimeout(setNextPagePresetData(nextPage ?? ''))
  } finally {
    navigation.isPending = false
  }
  navigation.since = performance.now()
  return open<T>(opening)
}

async function findTarget(options: NavigationOptions): Promise<Opening> {
  const { url = '', query = {}, packageName, callback, isOnLine } = options
  const isMask = authorPagesNeedLogin && Boolean(matchMaskLink(url))
  if (isMask) await waitForUser()
  const qzPage = isMask && isKnownGuest.value ? { name: 'login' } : options.qzPage
  const backId = callback ? reserveBackId() : ''
  if (backId) query.backId = backId

  let target = buildPackageUrl({ path: url, query, packageName, isOnLine })
  // Only web URLs can be outdated. Check `url`, as `target` may be a web URL built from a route.
  if (url.startsWith('http') && !qzPage) target = await resolveRedirectUrl(target)
  return { ...options, qzPage, backId, target: await rewriteTopicUrl(target) }
}

async function open<T>(opening: Opening): Promise<T | undefined> {
  if (opening.isOnLine) {
    openOnlinePage(opening)
    return undefined
  }
  const result = opening.backId
    ? new Promise<T | undefined>((resolve) => {
        awaitBackData(opening.backId, (data) => resolve(data as T | undefined), opening.about)
      })
    : undefined
  openPackagePage(opening)
  return result
}

async function addToHistory({ historyData, target }: Opening): Promise<void> {
  if (!historyData) return
  const { addBrowseHistory } = await import('../user/readPosts')
  await addBrowseHistory({ ...historyData, url: target })
}

function openInPcSite({ openIframe, target, packageName }: Opening, sendsPackage: boolean): void {
  if (openIframe && !isMobile()) openReplyIframe(target)
  else postUrlToTopWindow({ href: target, packageName: sendsPackage ? packageName : undefined })
}

async function openOnlinePage(opening: Opening): Promise<void> {
  const { target, title, routerType = 'push' } = opening
  if (isInIframe()) openInPcSite(opening, false)
  else if (isApp()) {
    await extBridge.openWebview('webPage', { url: target, title, routerType })
    await addToHistory(opening)
  } else if (isPexa) await pexaHost.openWebview({ uri: target })
  else if (target.startsWith('http')) await openInBrowser(opening, target)
}

async function openPackagePage(opening: Opening): Promise<void> {
  const { qzPage, target, backId, nextPage, routerType = 'push' } = opening
  if (isInIframe()) openInPcSite(opening, true)
  else if (qzPage) {
    const data = { ...qzPage, callbackId: backId, routerType, nextPageData: nextPage }
    await extBridge.openWebview('qz', data)
  } else if (isPexa) await openMiniProgramPage(opening)
  else {
    const route = resolveLinkRoute(target)
    const isHere = route && isServedHere(route, target)
    // The English site has a single package, which contains all pages except those for donations.
    if (isHere && lang === 'en' && route.packageName !== 'donation')
      route.packageName = 'qelvorPeople'
    const address = isHere ? buildPackageUrl(route) : target
    if (backId) pagesAwaitingResult.value = [...pagesAwaitingResult.value, getRoutePath()]
    await openInBrowser(opening, address)
  }
}

async function openInBrowser(opening: Opening, address: string): Promise<void> {
  // If offline, stay here: the browser would replace this page by its error page.
  const leavesDocument =
    !hostManagesPages && !sharesDocument(new URL(address, window.location.href))
  if (leavesDocument && toastIfOffline({ status: '' })) return
  // Wait for this: opening the page may unload the document.
  await withTimeout(addToHistory(opening))
  goTo(address, opening.routerType, opening.historyData)
}

async function openMiniProgramPage(opening: Opening): Promise<void> {
  const { target, packageName, backId, title, nextPage, routerType = 'push' } = opening
  const route = resolveLinkRoute(target) ?? {
    zqId: packageName && packageName !== 'honor' ? getPackageAppId(packageName) : '',
    path: target,
  }
  const { zqId, path } = route
  if (zqId && isApp()) {
    host.logInfo('openWebview-before', { zqId, path, callbackId: backId })
    const data = { zqId, path, callbackId: backId, routerType, nextPageData: nextPage }
    await extBridge.openWebview('pexa', data)
  } else if (zqId) await pexaHost.navigateToMiniProgram({ zqId, path })
  else if (isApp()) await extBridge.openWebview('webPage', { url: target, title, routerType })
  else await pexaHost.openWebview({ uri: target })
  await addToHistory(opening)
}

/** The result of the page opened from here, if this document was reloaded in the meantime. */
export const readMissedResult = (): Promise<unknown> => readBackData(reserveBackId())
