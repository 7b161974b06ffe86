import { deviceCode, getAppVersion } from '../page/userAgent'

/** The script in the HTML page needs these too: it sends requests before the main program loads. */
export function everyRequestHeaders(platform: 'pexa' | 'h5'): Record<string, string> {
  const headers = {
    'Content-Type': 'application/json',
    device: deviceCode(),
    version: String(getAppVersion()),
  }
  return platform === 'pexa' ? { ...headers, 'User-Agent': navigator.userAgent } : headers
}
