import { leavePage } from '#leavePage'
import { withTimeout } from '../page/withTimeout'
import { storeBackData } from './backData'
import { isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'

/** Milliseconds. Going back takes a moment, and a second tap would close the previous page too. */
const LEAVING_TIME = 1000
let leavingSince = Number.NEGATIVE_INFINITY
// The page has closed. Allow closing again, as the user may reopen the page within that second.
window.addEventListener('hashchange', () => {
  leavingSince = Number.NEGATIVE_INFINITY
})

/** Closes the page. If the page that opened it waits for a result, that page gets `data`. */
export async function closePage(data?: unknown): Promise<void> {
  if (isVideoFullscreen.value) {
    setVideoFullscreen(false)
    return
  }
  const address = window.location.href
  await withTimeout(storeBackData(data))
  // Extra time for the app's storage: the previous page reads the result as soon as this one has
  // closed.
  await new Promise((resolve) => window.setTimeout(resolve, 100))
  const isLeaving = performance.now() - leavingSince < LEAVING_TIME
  if (isLeaving || window.location.href !== address) return
  leavingSince = performance.now()
  leavePage()
}

/** Returns a `closePage` for later use. It does nothing if the user has left the page by then. */
export function pageCloser(): typeof closePage {
  const address = window.location.href
  return async (data) => {
    if (window.location.href === address) await closePage(data)
  }
}
