import { PACKAGENAME } from '../env'
import { afterMount } from '../page/afterMount'
import { getHashQuery, getQueryText, getRoutePath } from '../page/url'
import type { Post } from '../records'
import { retryUntilLoaded } from '../retry/retryUntilLoaded'
import type { PageView } from './types'

// Pages report through this small file; what sends the reports loads behind the first screen.
type Analytics = typeof import('./index')
const later = (report: (analytics: Analytics) => void) =>
  afterMount(async () => report(await retryUntilLoaded(() => import('./index'))))

export const reportPageView = (view: PageView, eventName?: string) =>
  later((analytics) => analytics.reportPageView(view, eventName))

export function trackViewDetail(post: Post & { openFrom?: string }): void {
  const address = window.location.href
  later((analytics) => analytics.trackViewDetail(post, address))
}

export const trackEvent = (eventName: string, properties?: object) =>
  later((analytics) => analytics.trackEvent(eventName, properties))

export const callOxm = (command: string, ...args: unknown[]) =>
  later((analytics) => analytics.callOxm(command, ...args))

const isOneOf = (...names: string[]) => names.includes(PACKAGENAME)

/** The page view of the current route; posts and sections report theirs when they are known. */
export function dispatchPageView(): void {
  const path = getRoutePath()
  const query = getHashQuery()
  if (isOneOf('detail', 'dev', 'qelvorPeople') && path === '/index') return
  if (isOneOf('index', 'dev', 'qelvorPeople')) {
    if (path === '/list') return
    if (path.includes('/newpaper')) {
      later((analytics) => analytics.reportNewspaperPageView(path, query))
      return
    }
  }
  if (isOneOf('space')) {
    const known = ['/user', '/mask'].includes(path) ? path : '/space'
    reportPageView({ path: known, id: getQueryText('module', query) })
  } else reportPageView({ path })
}
