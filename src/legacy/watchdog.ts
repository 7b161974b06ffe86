import { type App, nextTick } from 'vue'

/** The first page that has loaded ends the entry page's wait for it. */
export async function endWatchdog(app: App): Promise<void> {
  // The router joins the application right after this call.
  await nextTick()
  app.config.globalProperties.$router.afterEach(() => {
    window.clearTimeout((window as { LazyLoadTimeOutId?: number }).LazyLoadTimeOutId)
  })
}
