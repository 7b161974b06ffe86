import { getAppVersion, isAndroid } from '../../core/page/userAgent'

export interface StatusBarRecord {
  statusBarHeight?: number | string
  navHeight?: number | string
}

/** From this version on, the Android app reports CSS pixels instead of physical ones. */
const CSS_PIXELS_VERSION = 9002001
const DEFAULT_HEIGHT = 20
/** CSS pixels. No status bar is taller, so a larger value is in physical pixels. */
const MAX_HEIGHT = 56

export function statusBarInset({ statusBarHeight, navHeight }: StatusBarRecord): number {
  const height = Number(statusBarHeight) || Number(navHeight)
  if (!height) return DEFAULT_HEIGHT
  const hasCssPixels = isAndroid() && getAppVersion() >= CSS_PIXELS_VERSION
  if (hasCssPixels || height <= MAX_HEIGHT || window.devicePixelRatio <= 1) return height
  return height / window.devicePixelRatio
}
