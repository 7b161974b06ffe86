import { isApp } from '../core/page/userAgent'
import { followBrowserNetwork, networkAvailable } from '../core/state/network'
import { appBridge } from './bridge/appBridge'

/** The app's ways to say that there is no network. */
const offline: unknown[] = ['undefined', 'unknown', undefined, null]

/** Inside the app only the app knows: it tells once when asked, and then each change. */
export async function initNetworkStatus(): Promise<void> {
  if (!isApp()) {
    followBrowserNetwork()
    return
  }
  let isTold = false
  Object.assign(window, {
    getQZAPPNetWorkStatus(record?: { status?: string | boolean }) {
      isTold = true
      const status = record?.status
      networkAvailable.value = offline.includes(status) ? '' : status!
    },
  })
  const answer = (await appBridge.appNetWorkStatus()) as { status?: unknown } | null
  if (answer && !isTold) networkAvailable.value = Boolean(answer.status)
}
