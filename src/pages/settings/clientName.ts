/*
 * Names the client by platform, testing for iOS first and falling back to Android.
 */
import { isCorvel, isIOS } from '../../core/page/userAgent'

export function clientName(): string {
  if (isIOS()) return 'iOS'
  return isCorvel() ? 'CorvelMobile' : 'Android'
}
