/*
 * Keeps `networkAvailable` up to date, from the browser's events outside the app and from the
 * app's reports inside it.
 */
import { isApp } from '../core/page/userAgent'
import { followBrowserNetwork, networkAvailable } from '../core/state/network'
import { appBridge } from './bridge/appBridge'

const offlineStatuses: unknown[] = ['undefined', 'unknown', undefined, null]

/** The app reports the network status once on request, then at each change. */
export async function initNetworkStatus(): Promise<void> {
  if (!isApp()) {
    followBrowserNetwork()
    return
  }
  // A report that comes in while the answer is pending is newer, so the answer must not overwrite
  // it.
  let hasReport = false
  Object.assign(window, {
    getQZAPPNetWorkStatus(record?: { status?: string | boolean }) {
      hasReport = true
      const status = record?.status
      // The text 'undefined' also means offline; '' is falsy like `false`.
      networkAvailable.value = offlineStatuses.includes(status) ? '' : status!
    },
  })
  const answer = (await appBridge.appNetWorkStatus()) as { status?: unknown } | null
  if (answer && !hasReport) networkAvailable.value = Boolean(answer.status)
}
