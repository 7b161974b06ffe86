import { deviceCode, getAppVersion } from '../page/userAgent'

/**
 * Headers that the first screen's requests share with all later ones. Requests that the older app
 * sends for its pages have other headers: `legacy/entry/app.ts` and `legacy/standIns/sendRequest.ts`.
 */
export function everyRequestHeaders(platform: 'pexa' | 'h5'): Record<string, string> {
  const headers = {
    'Content-Type': 'application/json',
    device: deviceCode(),
    version: String(getAppVersion()),
  }
  return platform === 'pexa' ? { ...headers, 'User-Agent': navigator.userAgent } : headers
}
