/*
 * Passes the page's and the app's scroll lock signals to one handler as booleans; the returned
 * function ends both subscriptions.
 */
import { onBusScrollListForbidden } from '../../core/host/appBus'
import { eventBus } from '../../core/state/events'

export function onListScrollLock(handler: (forbidden: boolean) => void): () => void {
  const notify = (value: unknown) => handler(Boolean(value))
  const stopPage = eventBus.on('scrollListForbidden', notify)
  const stopApp = onBusScrollListForbidden(notify)
  return () => {
    stopPage()
    stopApp()
  }
}
