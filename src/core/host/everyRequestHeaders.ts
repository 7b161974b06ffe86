import { deviceCode, getAppVersion } from '../page/userAgent'

/**
 * What the first screen's requests and all later ones say alike. Those that the older app sends for
 * its pages have headers of their own: `legacy/entry/app.ts` and `legacy/standIns/sendRequest.ts`.
 */
export function everyRequestHeaders(platform: 'pexa' | 'h5'): Record<string, string> {
  const headers = {
    'Content-Type': 'application/json',
    device: deviceCode(),
    version: String(getAppVersion()),
  }
  return platform === 'pexa' ? { ...headers, 'User-Agent': navigator.userAgent } : headers
}
