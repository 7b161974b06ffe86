import { type App, nextTick } from 'vue'

/** The entry script opens an error page after a timeout. Cancels it when the first route opens. */
export async function cancelLoadTimeout(app: App): Promise<void> {
  // The router is only installed after this call.
  await nextTick()
  app.config.globalProperties.$router.afterEach(() => {
    window.clearTimeout((window as { LazyLoadTimeOutId?: number }).LazyLoadTimeOutId)
  })
}
