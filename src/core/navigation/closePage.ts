import { leavePage } from '#leavePage'
import { withTimeout } from '../page/withTimeout'
import { storeBackData } from './backData'
import { isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'

/** Going back may take a while; a second tap meanwhile would take the page before along. */
const LEAVING_TIME = 1000
let leavingSince = Number.NEGATIVE_INFINITY
// That page has gone, and may be opened and closed again within the same second.
window.addEventListener('hashchange', () => {
  leavingSince = Number.NEGATIVE_INFINITY
})

/** Leaves the page and hands `data` to the page that opened it, if that one waits for it. */
export async function closePage(data?: unknown): Promise<void> {
  if (isVideoFullscreen.value) {
    setVideoFullscreen(false)
    return
  }
  const address = window.location.href
  await withTimeout(storeBackData(data))
  // Hosts tell the opener as soon as this page is gone; the result has to be there by then.
  await new Promise((resolve) => window.setTimeout(resolve, 100))
  const isLeaving = performance.now() - leavingSince < LEAVING_TIME
  if (isLeaving || window.location.href !== address) return
  leavingSince = performance.now()
  leavePage()
}

/**
 * For what comes after an answer or a pause: closes the page that is open now, and does nothing
 * when the reader has left it meanwhile.
 */
export function pageCloser(): typeof closePage {
  const address = window.location.href
  return async (data) => {
    if (window.location.href === address) await closePage(data)
  }
}
