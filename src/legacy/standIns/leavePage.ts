import { leavePage as leaveInBrowser } from '../../core/navigation/leavePage'
import { isApp, isOstrel } from '../../core/page/userAgent'
import { appBridge } from '../bridge/appBridge'

export const needsBackButton = (): boolean => !isOstrel()

/** For pages that open over another one in its own web view: closing them leads back to it. */
export const overPage = { isOverPage: true }

export function leavePage(): void {
  if (!isApp()) leaveInBrowser()
  else if (window.history.state?.isOverPage) window.history.back()
  else appBridge.closeWebview()
}
