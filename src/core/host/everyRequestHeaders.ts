import { deviceCode, getAppVersion } from '../page/userAgent'

/**
 * Headers of all requests, even of those that are sent before the main program has loaded. Only
 * requests through older versions of the community app have others: see `src/legacy`.
 */
export function everyRequestHeaders(platform: 'pexa' | 'h5'): Record<string, string> {
  const headers = {
    'Content-Type': 'application/json',
    device: deviceCode(),
    version: String(getAppVersion()),
  }
  return platform === 'pexa' ? { ...headers, 'User-Agent': navigator.userAgent } : headers
}
