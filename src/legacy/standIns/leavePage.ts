import { appBridge } from '../bridge/appBridge'

export const leavePage = (): void => void appBridge.closeWebview()
