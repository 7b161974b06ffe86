import { lang } from '../env'
import { appIdTable } from '../settings'
import { appInfo } from '../state/app'

/** Empty where a package is not a mini-program. The English one holds the pages of all. */
export function getPackageAppId(packageName: string): string {
  const ids = appIdTable[appInfo.env] ?? {}
  return ids[`${lang === 'en' ? 'qelvorPeople' : packageName}_appId`] ?? ''
}
