import type { HistoryRecord } from '../user/readPosts'
import type { LinkPackage } from './linkRoutes'

export interface NativePageTarget {
  name: string
  [detail: string]: unknown
}

export interface NavigationOptions {
  /** A route of `packageName`, or a web URL. */
  url?: string
  /** Appended to `url`. With `callback`, `navigateTo` adds `backId`, the result's storage key. */
  query?: Record<string, unknown>
  packageName?: LinkPackage
  /** If true, the promise resolves with the value that the opened page passes to `closePage`. */
  callback?: boolean
  /**
   * If this page is reloaded before the result arrives, the promise is lost. Instead,
   * `resumeWaiting(name, take)` then calls `take` with the result and `about[name]`.
   */
  about?: Record<string, unknown>
  /** Data for the opened page, such as a post to show until its latest version has loaded. */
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
