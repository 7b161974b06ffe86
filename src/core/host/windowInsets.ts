import { isPexa } from '../env'
import { appInfo, type HostWindowInfo, hostWindowInfo } from '../state/app'
import { pexaHost } from './pexaHost'

/** The host counts in physical pixels. Runs at start and after each turn of the phone. */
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
