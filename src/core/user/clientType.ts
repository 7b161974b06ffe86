/*
 * Chooses the client's number by the first matching check, with 4 as fallback.
 */
import { isAndroid, isCorvel, isIOS, isOstrel } from '../page/userAgent'
import type { ClientType } from '../records'

export function getClientType(): ClientType {
  if (isIOS()) return 5
  if (isAndroid()) return 4
  if (isCorvel()) return 7
  return isOstrel() ? 1 : 4
}
