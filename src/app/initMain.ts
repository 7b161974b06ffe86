import { type App as Application, createApp } from 'vue'
import { createRouter, createWebHashHistory, type RouteRecordRaw, type Router } from 'vue-router'
import { host } from '#host'
import { initAll } from '#initAll'
import { directivesPlugin } from '../components/directives'
import { registerGlobalComponents } from '../components/global'
import { buildConfig, isPexa, PACKAGENAME } from '../core/env'
import { announceMount } from '../core/page/afterMount'
import { clearPageFailure, hideEntryLoading, showPageFailure } from '../core/page/pageLoading'
import { perfMark, perfMarkEnd } from '../core/page/perf'
import { nextPaint, onWindowLoad } from '../core/page/timing'
import { isApp, isMobile, isOstrel } from '../core/page/userAgent'
import { withTimeout } from '../core/page/withTimeout'
import { withLoadingSign } from '../core/requests/withLoadingSign'
import { retryFailedPictures } from '../core/retry/retryPictures'
import { retryUntilLoaded, waitToRetry } from '../core/retry/retryUntilLoaded'
import { watchBackNavigation } from '../core/state/backNavigation'
import { i18n } from '../locales'
import App from './App.vue'
import { watchBackKey } from './browserBackKey'
import { handleMissingFiles } from './missingFiles'
import './slots'
import { loadSvgSprite } from './sprites'

export interface PackageStart {
  routes: RouteRecordRaw[]
  /** Before the mount, which waits a moment for what it promises. */
  cb?: (app: Application) => unknown
  /** Loads while the first page is drawn, and before all that it can do without. */
  next?: () => Promise<unknown>
  /** After the mount and what comes next, for the package's icons. */
  asyncCb?: (app: Application) => void
  /** A post is in sight already, so that being offline needs no page of its own. */
  isPostShown?: () => boolean
}

/** A desktop browser that opened a phone address belongs on the PC site. */
async function leaveToPcSite(): Promise<void> {
  if (isPexa || isMobile() || isApp() || isOstrel() || PACKAGENAME === 'admin') return
  const { redirectPcPage } = await import('../core/navigation/pcRedirect')
  redirectPcPage()
}

/**
 * Pages of a package share the document. Whoever opens the next one sees that its file is on its
 * way, and hears of a failure only when that was lost for longer than a moment.
 */
function loadPatiently(route: RouteRecordRaw, hasPage: () => boolean): RouteRecordRaw {
  const load = route.component as unknown
  if (typeof load !== 'function') return route
  const component = () => {
    const again = (pause: number) => () => waitToRetry(pause).then(() => load())
    const loaded = load().catch(again(1000)).catch(again(2000))
    return hasPage() ? withLoadingSign(loaded) : loaded
  }
  return { ...route, component } as RouteRecordRaw
}

/** Starts a package: once per document, as the last statement of its main module. */
export async function initMain({
  routes,
  cb,
  next,
  asyncCb,
  isPostShown,
}: PackageStart): Promise<void> {
  handleMissingFiles()
  retryFailedPictures()
  const joinBackKey = watchBackKey()
  leaveToPcSite()
  perfMark('htmlStart', { markTime: (window as { htmlTime?: number }).htmlTime })
  const { env, versionName } = buildConfig
  host.logInfo('packageName', { PACKAGENAME, href: window.location.href, env, versionName })

  perfMark('initMain')
  const loaded = onWindowLoad(() => perfMark('initMain delayLoad'))
  try {
    await initAll()
  } catch (error) {
    // Better a page without its stored settings than none.
    console.error(error)
  }
  watchBackNavigation()
  const hasPage = () => router.currentRoute.value.matched.length > 0
  const router: Router = createRouter({
    history: createWebHashHistory(),
    routes: routes.map((route) => loadPatiently(route, hasPage)),
  })
  joinBackKey(router)
  router.onError(showPageFailure)
  router.afterEach((_to, from) => {
    if (from.matched.length) clearPageFailure()
  })
  const app = createApp(App, { isPostShown })
  const prepared = cb?.(app)
  app.use(directivesPlugin)
  registerGlobalComponents(app)
  // The router finds its page while the document still loads, so that the mount draws it at once.
  app.use(router).use(i18n)
  await loaded
  await withTimeout(Promise.resolve(prepared), 1000)
  perfMarkEnd('initMain')
  const nextLoaded = withTimeout(Promise.resolve(next?.()), 2000)
  app.mount('#app')
  // Icons come before the pictures, which keep the few connections busy for seconds.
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
  // Pictures of the text were waiting for the same moment, and their files go first.
  await nextPaint()
  await nextLoaded
  announceMount()
  const { startBackgroundServices } = await retryUntilLoaded(
    () => import('./startBackgroundServices'),
  )
  startBackgroundServices()
}
