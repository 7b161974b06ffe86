import { type App as Application, createApp } from 'vue'
import { createRouter, createWebHashHistory, type RouteRecordRaw, type Router } from 'vue-router'
import { host } from '#host'
import { initAll } from '#initAll'
import { directivesPlugin } from '../components/directives'
import { registerGlobalComponents } from '../components/global'
import { buildConfig, isPexa, PACKAGENAME } from '../core/env'
import { runAfterMountCallbacks } from '../core/page/afterMount'
import { clearPageFailure, hideEntryLoading, showPageFailure } from '../core/page/pageLoading'
import { perfMark, perfMarkEnd } from '../core/page/perf'
import { nextPaint, onWindowLoad } from '../core/page/timing'
import { isApp, isMobile, isOstrel } from '../core/page/userAgent'
import { withTimeout } from '../core/page/withTimeout'
import { withLoadingSign } from '../core/requests/withLoadingSign'
import { PAGE_FILE_DELAYS } from '../core/retry/retryDelays'
import { retryFailedPictures } from '../core/retry/retryPictures'
import { retryUntilLoaded, waitToRetry } from '../core/retry/retryUntilLoaded'
import { watchBackNavigation } from '../core/state/backNavigation'
import { i18n } from '../locales'
import App from './App.vue'
import { watchBackKey } from './browserBackKey'
import { handleMissingFiles, onUncaughtError } from './missingFiles'
import './slots'
import { loadSvgSprite } from './sprites'

export interface PackageStart {
  routes: RouteRecordRaw[]
  /** Runs before the application is mounted, which waits up to a second for a returned promise. */
  cb?: (app: Application) => unknown
  /** Loads more of the first page while it renders. Icons load later, as they are less urgent. */
  next?: () => Promise<unknown>
  /** Runs after `next`, to load the package's icons. */
  asyncCb?: (app: Application) => void
  /** Returns true if a post is visible. A missing network then needs no error page. */
  isPostShown?: () => boolean
}

async function redirectDesktop(): Promise<void> {
  if (isPexa || isMobile() || isApp() || isOstrel() || PACKAGENAME === 'admin') return
  const { redirectPcPage } = await import('../core/navigation/pcRedirect')
  redirectPcPage()
}

function retryLoading(route: RouteRecordRaw, hasPage: () => boolean): RouteRecordRaw {
  const load = route.component as unknown
  if (typeof load !== 'function') return route
  const component = () => {
    const [first, second] = PAGE_FILE_DELAYS
    const retryAfter = (pause: number) => () => waitToRetry(pause).then(() => load())
    const loaded = load().catch(retryAfter(first)).catch(retryAfter(second))
    return hasPage() ? withLoadingSign(loaded) : loaded
  }
  return { ...route, component } as RouteRecordRaw
}

/**
 * Starts the application. Each package (a group of pages that is built on its own) calls this once,
 * at the end of its main module.
 */
export async function initMain({
  routes,
  cb,
  next,
  asyncCb,
  isPostShown,
}: PackageStart): Promise<void> {
  handleMissingFiles()
  retryFailedPictures()
  const connectBackKey = watchBackKey()
  redirectDesktop()
  perfMark('htmlStart', { markTime: (window as { htmlTime?: number }).htmlTime })
  const { env, versionName } = buildConfig
  host.logInfo('packageName', { PACKAGENAME, href: window.location.href, env, versionName })

  perfMark('initMain')
  const loaded = onWindowLoad(() => perfMark('initMain delayLoad'))
  try {
    await initAll()
  } catch (error) {
    // Show the page all the same, without the stored settings.
    console.error(error)
  }
  watchBackNavigation()
  const hasPage = () => router.currentRoute.value.matched.length > 0
  const router: Router = createRouter({
    history: createWebHashHistory(),
    routes: routes.map((route) => retryLoading(route, hasPage)),
  })
  connectBackKey(router)
  router.onError(showPageFailure)
  router.afterEach((_to, from) => {
    if (from.matched.length) clearPageFailure()
  })
  const app = createApp(App, { isPostShown })
  // Vue catches errors in tap handlers, so they cause no `unhandledrejection` event. Don't throw them
  // again: the monitoring script wraps this handler, and would report them twice.
  app.config.errorHandler = (error) => {
    console.error(error)
    onUncaughtError(error)
  }
  const prepared = cb?.(app)
  app.use(directivesPlugin)
  registerGlobalComponents(app)
  // The router now starts loading the first page, so that it renders at once when mounted.
  app.use(router).use(i18n)
  await loaded
  await withTimeout(Promise.resolve(prepared), 1000)
  perfMarkEnd('initMain')
  const nextLoaded = withTimeout(Promise.resolve(next?.()), 2000)
  app.mount('#app')
  // Load the icons before the pictures, which keep all connections busy for seconds.
  nextLoaded.then(() => {
    loadSvgSprite({ name: ['common'] })
    asyncCb?.(app)
  })

  const drawn = router
    .isReady()
    .catch(() => {})
    .then(nextPaint)
  drawn.then(hideEntryLoading)
  await withTimeout(drawn)
  // Let the pictures of the first screen send their requests before the less urgent files below.
  await nextPaint()
  await nextLoaded
  runAfterMountCallbacks()
  const { startBackgroundServices } = await retryUntilLoaded(
    () => import('./startBackgroundServices'),
  )
  startBackgroundServices()
}
