import { host } from '#host'
import { samePageCheck } from '../page/samePageCheck'

/** Milliseconds. If a tap has no visible effect for longer, users tap again or somewhere else. */
const LOADING_SIGN_DELAY = 500

export async function withLoadingSign<T>(work: Promise<T>, isWanted = samePageCheck()): Promise<T> {
  let hide: (() => void) | undefined
  const timer = window.setInterval(() => {
    if (isWanted()) hide ??= host.openLoadingOverlay({ minTime: 300 })
    else hide?.()
  }, LOADING_SIGN_DELAY)
  try {
    return await work
  } finally {
    window.clearInterval(timer)
    hide?.()
  }
}
