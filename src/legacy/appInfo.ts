import { PACKAGENAME } from '../core/env'
import { isAndroid } from '../core/page/userAgent'
import { appInfo } from '../core/state/app'
import { applyAdminFlag } from '../core/user/copyProtection'
import { setDarkMode } from '../core/user/darkMode'
import { applyFontSize } from '../core/user/displaySettings'
import { appBridge } from './bridge/appBridge'
import { hasAppBridge } from './bridge/transport'
import { type StatusBarRecord, statusBarInset } from './hot/statusBarInset'

interface AppRecord extends StatusBarRecord {
  baseUrl?: string
  basicMode?: boolean
  bottomHeight?: number
  isAdmin?: number | boolean
  fontSize?: number | string
  currentColorMode?: unknown
  javascriptInterfaceVersion?: unknown
}

let version: unknown
/** True if the app's picture viewer loads the pictures itself. Older apps report no version. */
export const appLoadsPictures = (): boolean => Boolean(version)

/** Called each time the page is shown, because other pages change the settings. */
export async function loadAppInfo(): Promise<void> {
  const info = hasAppBridge() ? ((await appBridge.getAppInfo()) as AppRecord | null) : null
  if (!info?.baseUrl && !info?.fontSize) return
  version = info.javascriptInterfaceVersion
  if (/^https?:\/\//.test(info.baseUrl ?? '')) appInfo.baseUrl = info.baseUrl!.replace(/\/$/, '')
  appInfo.basicMode = Boolean(info.basicMode)
  appInfo.bottomHeight = (!isAndroid() && info.bottomHeight) || 0
  // The package "index" contains only the rankings page, which extends behind the status bar.
  if (PACKAGENAME === 'index') appInfo.navHeight = statusBarInset(info)
  applyFontSize(Number(info.fontSize))
  setDarkMode(info.currentColorMode)
  applyAdminFlag(info.isAdmin)
}
