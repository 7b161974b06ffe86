import { getAppVersion, isAndroid } from '../../core/page/userAgent'

export interface StatusBarRecord {
  statusBarHeight?: number | string
  navHeight?: number | string
}

/** Since this version the app on Android counts in CSS pixels. */
const COUNTS_IN_CSS_PIXELS = 9002001
const USUAL_HEIGHT = 20
/** No status bar is taller than this, so a larger number is one of physical pixels. */
const MOST_HEIGHT = 56

/** How far the phone's status bar reaches into the page, in CSS pixels. */
export function statusBarInset({ statusBarHeight, navHeight }: StatusBarRecord): number {
  const height = Number(statusBarHeight) || Number(navHeight)
  if (!height) return USUAL_HEIGHT
  const isSure = isAndroid() && getAppVersion() >= COUNTS_IN_CSS_PIXELS
  if (isSure || height <= MOST_HEIGHT || window.devicePixelRatio <= 1) return height
  return height / window.devicePixelRatio
}
