import type { HistoryRecord } from '../user/readPosts'
import type { LinkPackage } from './linkRoutes'

export interface NativePageTarget {
  name: string
  [detail: string]: unknown
}

export interface NavigationOptions {
  /** A route of `packageName`, or a web URL. */
  url?: string
  /** Appended to `url`. With `callback`, this object also gets a `backId`. */
  query?: Record<string, unknown>
  packageName?: LinkPackage
  /** If true, the promise resolves with the value that the opened page passes to `closePage`. */
  callback?: boolean
  /** Data for `resumeWaiting`, by name, in case this page is reloaded before the result arrives. */
  about?: Record<string, unknown>
  /** Data that the opened page can show until its own requests have finished. */
  nextPage?: unknown
  qzPage?: NativePageTarget
  /** On the PC site, open the page in an iframe over this one. */
  openIframe?: boolean
  title?: string
  routerType?: 'push' | 'replace'
  /** Open the page by its web URL, even if it is also a page of a mini-program. */
  isOnLine?: boolean
  historyData?: HistoryRecord
}
