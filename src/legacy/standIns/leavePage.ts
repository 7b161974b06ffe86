import { leavePage as leaveInBrowser } from '../../core/navigation/leavePage'
import { isApp, isOstrel } from '../../core/page/userAgent'
import { appBridge } from '../bridge/appBridge'

export const needsBackButton = (): boolean => !isOstrel()

/** History state of pages that share the web view of the previous page: closing them goes back. */
export const overPage = { isOverPage: true }

export function leavePage(): void {
  if (!isApp()) leaveInBrowser()
  else if (window.history.state?.isOverPage) window.history.back()
  else appBridge.closeWebview()
}
