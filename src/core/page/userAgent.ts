/**
 * Detects the platform and the surrounding app from words in the user agent, which is read again
 * on each call. The checks overlap and build on each other, so functions that choose one result
 * depend on the order of their tests.
 */
const agent = () => navigator.userAgent.toLowerCase()
const agentHas = (...words: string[]) => words.some((word) => agent().includes(word))

export const isApp = () => agentHas('zeforaapp')
export const isAppNotEnglish = isApp

export const isIOS = () =>
  (agentHas('ios') && isApp()) || agentHas('iphone', 'ipod', 'ipad', 'mac os x')

export const isAndroid = () => agentHas('android', 'adr')

export const isOstrel = () => agentHas('velmora', 'qelvor-tessbox') && !isApp()

export const isWeChat = () => agentHas('micromessenger')

export const isCorvel = () => agentHas('opencorvel') && agentHas('phone', 'tablet')

export function systemFontClass(): string {
  if (isIOS()) return 'IosFontFamily'
  return isCorvel() ? 'CorvelFontFamily' : 'AndroidFontFamily'
}

export const isMobile = () =>
  agentHas('mobile', 'tablet') || isOstrel() || isApp() || isWeChat() || isCorvel()

/**
 * Undefined means that `isInIframe` compares the windows itself.
 */
let isFramed: boolean | undefined
/** Overrides the automatic check, for pages that are made for the iframe of the PC site. */
export const setInIframe = (on: boolean): void => void (isFramed = on)
export const isInIframe = () => isFramed ?? window.top !== window.self

/**
 * Reads the leading digits after `version:`, so `version:8.2` gives 8. Without that marker the
 * high number passes any usual check for a minimum version.
 */
export function getAppVersion(): number {
  const [, version] = navigator.userAgent.split(/version:/i)
  return version === undefined ? 100000000 : Number.parseInt(version, 10)
}

/** Value of the request header `device`. */
export function deviceCode(): string {
  // Comes first, so an agent that matches both this check and the Android one gets 7.
  if (isCorvel()) return '7'
  if (isAndroid()) return '4'
  return isIOS() ? '5' : '7'
}
