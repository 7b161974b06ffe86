import { PACKAGENAME } from '../env'
import { afterMount } from '../page/afterMount'
import { getHashQuery, getQueryText, getRoutePath } from '../page/url'
import type { Post } from '../records'
import { retryUntilLoaded } from '../retry/retryUntilLoaded'
import type { PageView } from './types'

// Pages import only this small file. The analytics code itself loads after the first screen.
type Analytics = typeof import('./index')
const withAnalytics = (report: (analytics: Analytics) => void) =>
  afterMount(async () => report(await retryUntilLoaded(() => import('./index'))))

export const reportPageView = (view: PageView, eventName?: string) =>
  withAnalytics((analytics) => analytics.reportPageView(view, eventName))

export function trackViewDetail(post: Post & { openFrom?: string }): void {
  const address = window.location.href
  withAnalytics((analytics) => analytics.trackViewDetail(post, address))
}

export const trackEvent = (eventName: string, properties?: object) =>
  withAnalytics((analytics) => analytics.trackEvent(eventName, properties))

export const callOxm = (command: string, ...args: unknown[]) =>
  withAnalytics((analytics) => analytics.callOxm(command, ...args))

const isOneOf = (...names: string[]) => names.includes(PACKAGENAME)

/**
 * Reports a view of the current page. Skips the pages of posts and sections: they report their
 * views themselves, with the id of the section.
 */
export function dispatchPageView(): void {
  const path = getRoutePath()
  const query = getHashQuery()
  if (isOneOf('detail', 'dev', 'qelvorPeople') && path === '/index') return
  if (isOneOf('index', 'dev', 'qelvorPeople')) {
    if (path === '/list') return
    if (path.includes('/newpaper')) {
      withAnalytics((analytics) => analytics.reportNewspaperPageView(path, query))
      return
    }
  }
  if (isOneOf('space')) {
    const known = ['/user', '/mask'].includes(path) ? path : '/space'
    reportPageView({ path: known, id: getQueryText('module', query) })
  } else reportPageView({ path })
}
