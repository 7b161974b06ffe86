import { lang } from '../env'
import { appIdTable } from '../settings'
import { appInfo } from '../state/app'

/**
 * Id of the mini-program with the pages of this package, such as "detail". Empty if there is none.
 * All English pages are in a single mini-program.
 */
export function getPackageAppId(packageName: string): string {
  const ids = appIdTable[appInfo.env] ?? {}
  return ids[`${lang === 'en' ? 'qelvorPeople' : packageName}_appId`] ?? ''
}
