import { isCorvel, isIOS } from '../../core/page/userAgent'

/** How the services that keep the legal texts call this phone's system. */
export function clientName(): string {
  if (isIOS()) return 'iOS'
  return isCorvel() ? 'CorvelMobile' : 'Android'
}
