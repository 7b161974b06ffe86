import type { HistoryRecord } from '../user/readPosts'
import type { LinkPackage } from './linkRoutes'

/** A native page of the community app, with what that page wants to know. */
export interface NativePageTarget {
  name: string
  [detail: string]: unknown
}

export interface NavigationOptions {
  /** A route of `packageName`, or a web address. */
  url?: string
  /** Appended to `url`; a reserved `backId` is added to this very object. */
  query?: Record<string, unknown>
  packageName?: LinkPackage
  /** The promise then resolves with what the opened page hands to `closePage`. */
  callback?: boolean
  /** What the result is for, by a name for `resumeWaiting`. */
  about?: Record<string, unknown>
  /** What the opened page may show before its own requests return. */
  nextPage?: unknown
  qzPage?: NativePageTarget
  /** On the PC site, lay the page over this one instead of handing the address over. */
  openIframe?: boolean
  title?: string
  routerType?: 'push' | 'replace'
  /** Open the web address also where the runtime could open the route. */
  isOnLine?: boolean
  /** Post that counts as read from now on. */
  historyData?: HistoryRecord
}
