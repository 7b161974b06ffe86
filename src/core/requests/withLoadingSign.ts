import { host } from '#host'
import { samePageCheck } from '../page/samePageCheck'

/** A tap that takes longer shows that it is on its way, or people tap elsewhere. */
const PATIENCE = 500

export async function withLoadingSign<T>(work: Promise<T>, isWanted = samePageCheck()): Promise<T> {
  let hide: (() => void) | undefined
  const timer = window.setInterval(() => {
    if (isWanted()) hide ??= host.openLoadingOverlay({ minTime: 300 })
    else hide?.()
  }, PATIENCE)
  try {
    return await work
  } finally {
    window.clearInterval(timer)
    hide?.()
  }
}
