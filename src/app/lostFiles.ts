import { StatusCode } from '../core/env'
import { toastIfOffline } from '../core/requests/failureToasts'

/** Engines name it differently. */
const isLostFile = (error: unknown) =>
  /dynamically imported module|Importing a module script failed/.test(
    String((error as Error | undefined)?.message),
  )

/** A tap whose file did not come says so; what loads without a tap is asked for again by itself. */
export function watchLostFiles(): void {
  window.addEventListener('unhandledrejection', ({ reason }) => {
    if (isLostFile(reason)) toastIfOffline({ status: StatusCode.NO_NETWORK })
  })
}
