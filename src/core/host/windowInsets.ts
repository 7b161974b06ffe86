import { isPexa } from '../env'
import { appInfo, type HostWindowInfo, hostWindowInfo } from '../state/app'
import { pexaHost } from './pexaHost'

/**
 * Reads the window's safe areas, which change when the phone is rotated. The native app reports
 * them in physical pixels.
 */
export async function loadSafeAreaInsets(): Promise<HostWindowInfo | undefined> {
  if (!isPexa) return undefined
  const info = (await pexaHost.getWindowInfo()) as HostWindowInfo | undefined
  if (!info) return undefined
  hostWindowInfo.value = info
  const { safeArea, pixelRatio, statusBarHeight } = info
  if (!pixelRatio) return info
  if (safeArea) {
    appInfo.bottomHeight = (safeArea.bottom ?? 0) / pixelRatio
    appInfo.leftWidth = (safeArea.left ?? 0) / pixelRatio
  }
  if (statusBarHeight) appInfo.navHeight = statusBarHeight / pixelRatio
  return info
}
