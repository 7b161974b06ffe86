import { type App, nextTick } from 'vue'

/** Stops the entry script's timeout as soon as the first route has opened. */
export async function endWatchdog(app: App): Promise<void> {
  // The router is only installed after this call.
  await nextTick()
  app.config.globalProperties.$router.afterEach(() => {
    window.clearTimeout((window as { LazyLoadTimeOutId?: number }).LazyLoadTimeOutId)
  })
}
