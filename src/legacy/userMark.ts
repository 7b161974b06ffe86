/*
 * Writes the user's id to local storage two seconds after the tracker has loaded, or nothing if
 * the id is empty by then.
 */
import { sensorsDistinctId } from '../core/user/user'

const DELAY = 2000

function storeUserMark(userId: string): void {
  // `setItem` throws if storage is full or blocked.
  try {
    window.localStorage.setItem('_oxm_markuv_', userId)
  } catch (error) {
    console.error(error)
  }
}

/** Stores the user's id where the monitoring scripts expect it. */
export async function storeUserId(): Promise<void> {
  const { whenTrackerLoads } = await import('../core/analytics/webTracker')
  whenTrackerLoads(() => {
    const userId = sensorsDistinctId.value
    if (userId) window.setTimeout(storeUserMark, DELAY, userId)
  })
}
