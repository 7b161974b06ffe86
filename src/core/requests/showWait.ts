import { host } from '#host'
import { stillHere } from '../page/stillHere'

/** A tap that takes longer shows that it is on its way, or people tap elsewhere. */
const PATIENCE = 500

export async function showWait<T>(work: Promise<T>, isWanted = stillHere()): Promise<T> {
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
