import { lang } from '../env'
import { appIdTable } from '../settings'
import { appInfo } from '../state/app'

/** Empty if the package is not a mini-program. All English pages are in a single mini-program. */
export function getPackageAppId(packageName: string): string {
  const ids = appIdTable[appInfo.env] ?? {}
  return ids[`${lang === 'en' ? 'qelvorPeople' : packageName}_appId`] ?? ''
}
