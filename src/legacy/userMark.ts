import { sensorsDistinctId } from '../core/user/user'

/** Milliseconds after the monitoring has started. */
const DELAY = 2000

function storeUserMark(userId: string): void {
  try {
    window.localStorage.setItem('_oxm_markuv_', userId)
  } catch (error) {
    console.error(error)
  }
}

/** Other pages of the community look there for their user. */
export async function keepUserMark(): Promise<void> {
  const { whenTrackerLoads } = await import('../core/analytics/webTracker')
  whenTrackerLoads(() => {
    const userId = sensorsDistinctId.value
    if (userId) window.setTimeout(storeUserMark, DELAY, userId)
  })
}
