/*
 * Chooses the user agent that matches the simulated host and device, and puts it in place of the
 * browser's own. The choice is made once, while the module loads, and `installUserAgent` only
 * publishes it.
 */
import { device, inApp, isLegacyApp, kind } from './options'

/**
 * Read while the module loads, before `installUserAgent` replaces the property that it comes from.
 */
const real = navigator.userAgent

const phones = {
  android:
    'Mozilla/5.0 (Linux; Android 14; Pixel 7) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.4 Mobile/15E148 Safari/604.1',
  corvel:
    'Mozilla/5.0 (Phone; OpenCorvel 5.0) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0 Safari/537.36 Mobile',
}
const desktop =
  'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0 Safari/537.36'

function chooseAgent(): string {
  if (kind === 'pc') return /mobile|tablet/i.test(real) ? desktop : real
  // A chosen device wins. Without one, a mobile browser keeps its own agent and a desktop browser
  // poses as the Android phone.
  const phone = device ? phones[device] : /mobile|tablet/i.test(real) ? real : phones.android
  // Up to version 9000000, the old app can't send requests for its pages on Android and iOS.
  if (inApp) return `${phone} ZeforaApp/5.6.0 Version:${isLegacyApp ? 9000002 : 560}`
  return kind === 'browser' ? phone : `${phone} Velmora/7.32.0`
}

export const userAgent = chooseAgent()
/** On these phones, the app encodes its responses in Base64. */
export const isApple = /iphone|ipad|ipod|mac os x/i.test(userAgent)

export function installUserAgent(): void {
  if (userAgent === real) return
  // Defines a property on `navigator` itself, which hides the getter inherited from its prototype.
  Object.defineProperty(navigator, 'userAgent', { configurable: true, get: () => userAgent })
}
