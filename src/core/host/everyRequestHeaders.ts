import { deviceCode, getAppVersion } from '../page/userAgent'

/** In a file of its own, because the script in the HTML page imports it and must stay small. */
export function everyRequestHeaders(platform: 'pexa' | 'h5'): Record<string, string> {
  const headers = {
    'Content-Type': 'application/json',
    device: deviceCode(),
    version: String(getAppVersion()),
  }
  return platform === 'pexa' ? { ...headers, 'User-Agent': navigator.userAgent } : headers
}
