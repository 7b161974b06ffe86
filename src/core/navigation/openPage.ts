import { goTo, masksNeedLogin } from '#goTo'
import { host, hostManagesPages } from '#host'
import { isPexa } from '../env'
import { extBridge } from '../host/extBridge'
import { pexaHost } from '../host/pexaHost'
import { openReplyIframe, postUrlToTopWindow } from '../host/topWindow'
import { getQueryText, getRoutePath } from '../page/url'
import { isApp, isInIframe, isMobile } from '../page/userAgent'
import { withTimeout } from '../page/withTimeout'
import { toastIfOffline } from '../requests/failureToasts'
import { withLoadingSign } from '../requests/withLoadingSign'
import { pagesAwaitingResult } from '../state/pagesAwaitingResult'
import { isKnownGuest } from '../state/session'
import { whenUserKnown } from '../user/whenUserKnown'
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

const BACK_ID_PREFIX = 'qz_app_pre_callback_id_'
/** Taps that follow each other faster belong to one wish. */
const TAP_PAUSE = 500

/** One more than this page's own, so that the slots of a chain of pages never collide. */
function reserveBackId(): string {
  const [, number] = getQueryText('backId').split(BACK_ID_PREFIX)
  return BACK_ID_PREFIX + (/^\d+$/.test(number ?? '') ? Number(number) + 1 : 0)
}

interface Wish {
  target: string
  /** When it was tapped; once its page opens, when that was. */
  since: number
  isPending: boolean
}
let latest: Wish | undefined

/** Answers nothing when the tap belongs to the wish before it. */
function makeWish(options: NavigationOptions): Wish | undefined {
  const { url, packageName, query, qzPage, routerType } = options
  const target = JSON.stringify([url, packageName, { ...query, backId: undefined }, qzPage])
  const now = performance.now()
  const isSame = latest?.target === target
  // A page that leads on by itself does so soon after the tap that opened it.
  const isTap = routerType !== 'replace'
  if (latest && (isTap || isSame) && now - latest.since < TAP_PAUSE) return undefined
  if (latest?.isPending && isSame) return undefined
  latest = { target, since: now, isPending: true }
  return latest
}

/**
 * Opens a page in whatever host this is; malformed addresses and second taps are ignored. To look
 * the target up can take long: who taps something else or leaves meanwhile no longer wants it.
 */
export async function openPage<T = unknown>(
  options: NavigationOptions,
  isStillHere: () => boolean,
): Promise<T | undefined> {
  const { url = '', query, packageName, qzPage, nextPage } = options
  if (!qzPage && !/^(\/|http)/.test(url)) return undefined
  const wish = makeWish(options)
  if (!wish) return undefined
  // Of native pages only the name: their details may be somebody's mail address.
  const page = { url, query, packageName, qzPage: qzPage?.name, hasClick: true }
  host.logInfo('openWebview-init', page)

  const isWanted = () => latest === wish && isStillHere()
  let opening: Opening
  try {
    opening = await withLoadingSign(lookUp(options), isWanted)
    if (!isWanted()) return undefined
    await withTimeout(setNextPagePresetData(nextPage ?? ''))
  } finally {
    wish.isPending = false
  }
  wish.since = performance.now()
  return open<T>(opening)
}

async function lookUp(options: NavigationOptions): Promise<Opening> {
  const { url = '', query = {}, packageName, callback, isOnLine } = options
  // Masks are shown to signed-in users only.
  const isMask = masksNeedLogin && Boolean(matchMaskLink(url))
  if (isMask) await new Promise<void>(whenUserKnown)
  const qzPage = isMask && isKnownGuest.value ? { name: 'login' } : options.qzPage
  const backId = callback ? reserveBackId() : ''
  if (backId) query.backId = backId

  let target = buildPackageUrl({ path: url, query, packageName, isOnLine })
  // Only content moves; the client's own pages may have the same keys in their address.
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

async function remember({ historyData, target }: Opening): Promise<void> {
  if (!historyData) return
  const { addBrowseHistory } = await import('../user/readPosts')
  await addBrowseHistory({ ...historyData, url: target })
}

function openInPcSite({ openIframe, target, packageName }: Opening, named: boolean): void {
  if (openIframe && !isMobile()) openReplyIframe(target)
  else postUrlToTopWindow({ href: target, packageName: named ? packageName : undefined })
}

async function openOnlinePage(opening: Opening): Promise<void> {
  const { target, title, routerType = 'push' } = opening
  if (isInIframe()) openInPcSite(opening, false)
  else if (isApp()) {
    await extBridge.openWebview('webPage', { url: target, title, routerType })
    await remember(opening)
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
    const address = route && isServedHere(route) ? buildPackageUrl(route) : target
    if (backId) pagesAwaitingResult.value = [...pagesAwaitingResult.value, getRoutePath()]
    await openInBrowser(opening, address)
  }
}

async function openInBrowser(opening: Opening, address: string): Promise<void> {
  // The browser's own error page would take this one's place.
  const leaves = !hostManagesPages && !sharesDocument(new URL(address, window.location.href))
  if (leaves && toastIfOffline({ status: '' })) return
  // First, since the document may end with the move.
  await withTimeout(remember(opening))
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
  await remember(opening)
}

/** What the page that was opened from here has left, where this document was built anew meanwhile. */
export const readMissedResult = (): Promise<unknown> => readBackData(reserveBackId())
