import { onBusScrollListForbidden } from '../../core/host/appBus'
import { eventBus } from '../../core/state/events'

/** Tells when the page or the community app takes scrolling away from lists, and gives it back. */
export function onListScrollLock(handler: (forbidden: boolean) => void): () => void {
  const tell = (value: unknown) => handler(Boolean(value))
  const stopPage = eventBus.on('scrollListForbidden', tell)
  const stopApp = onBusScrollListForbidden(tell)
  return () => {
    stopPage()
    stopApp()
  }
}
