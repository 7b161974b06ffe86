import { isCorvel, isIOS } from '../../core/page/userAgent'

/** Name of the phone's system in requests for legal texts. */
export function clientName(): string {
  if (isIOS()) return 'iOS'
  return isCorvel() ? 'CorvelMobile' : 'Android'
}
