/*
 * Reports page views and passes commands to one of two trackers: with `isPexa` the `oxm` function
 * of the host object `ZQ`, otherwise the script loaded by `webTracker`. `initOxm` sets up
 * whichever applies. In browsers, views reported before the script has loaded wait for it; the
 * host function is called directly.
 */
import { host } from '#host'
import { isPexa } from '../env'
import { ZQ } from '../host/zq'
import { getQueryText, type Query } from '../page/url'
import { isBasicMode } from '../user/user'
import { findPageCode, newspaperPath } from './pageViewCodes'
import type { OxmConfig, PageView } from './types'
import { callXqa, initXqa, whenTrackerLoads } from './webTracker'

const guestId = () => (host.reportsGuestId ? '0'.repeat(32) : '')

type Oxm = (command: string, ...args: unknown[]) => void
/**
 * Looked up anew for each command, so a function that the host adds later is found. `bind` keeps
 * `ZQ` as its `this`.
 */
const hostOxm = (): Oxm | undefined =>
  typeof ZQ?.oxm === 'function' ? (ZQ.oxm as Oxm).bind(ZQ) : undefined

export function callOxm(command: string, ...args: unknown[]): void {
  // In basic mode, commands for the host are dropped, not postponed.
  if (!isPexa) callXqa(command, ...args)
  else if (!isBasicMode.value) hostOxm()?.(command, ...args)
}

/** Reports a page view with its code. In browsers, `eventName` sends `view` as an event instead. */
export function reportPageView(view: PageView, eventName?: string): void {
  // Computed once, before any waiting. A view without a path or a known code sends nothing, unless
  // `eventName` applies.
  const code = view?.path && findPageCode(view.path, view.id)
  const send = () => {
    if (eventName && !isPexa) callOxm(eventName, view)
    else if (code) callOxm('trackPageView', code)
  }
  if (isPexa) send()
  else whenTrackerLoads(send)
}

export function reportNewspaperPageView(path: string, query: Query): void {
  const known = newspaperPath(path)
  // These two paths have a code for each `pageType`. The others have a single code, for which the
  // id does not matter.
  const hasKinds = ['/newpaper/channel', '/newpaper/periodicals'].includes(known)
  reportPageView({ path: known, id: hasKinds ? getQueryText('pageType', query) : '' })
}

export function initOxm(config: OxmConfig, userId = ''): void {
  if (!isPexa) {
    initXqa({ data: config, userId: userId || guestId() })
    return
  }
  const oxm = hostOxm()
  const appKey = config.appKeys?.[config.env]
  if (!oxm) host.logInfo('window.ZQ.oxm不存在')
  else if (!appKey) host.logInfo('oxm初始化appKey不存在')
  else {
    oxm('setUserId', userId || guestId())
    oxm('setLogLevel', null)
    oxm('setAppId', appKey)
  }
}
