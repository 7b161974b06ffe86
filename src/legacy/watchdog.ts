import { type App, nextTick } from 'vue'

/** If no route opens in time, the script in the HTML page opens an error page. */
export async function cancelLoadTimeout(app: App): Promise<void> {
  // The caller installs the router right after calling this function: wait for `$router`.
  await nextTick()
  app.config.globalProperties.$router.afterEach(() => {
    window.clearTimeout((window as { LazyLoadTimeOutId?: number }).LazyLoadTimeOutId)
  })
}
