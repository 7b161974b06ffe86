/*
 * Builds the headers common to requests, with a fresh trace id on each call, so the result should
 * not be reused for another request.
 */
import { isPexa, lang, platform } from '../env'
import { isApp } from '../page/userAgent'
import { baseUrlTable } from '../settings'
import { appInfo, hostDeviceInfo } from '../state/app'
import { createUuid } from '../text/ids'
import { everyRequestHeaders } from './everyRequestHeaders'

export type HeaderRecord = Record<string, unknown>

export function getCommonHeaders(): HeaderRecord {
  const isAdminMode = isApp() && appInfo.isAdmin
  const headers: HeaderRecord = {
    ...everyRequestHeaders(platform),
    'X-Tracerid': createUuid(),
    appMngModeSwitch: isAdminMode ? 'ON' : 'OFF',
  }
  if (!isPexa) return headers
  // English pages use their own address for the environment if the table has one, otherwise the
  // current base URL.
  const origin = (lang === 'en' && baseUrlTable[`${appInfo.env}_en`]) || appInfo.baseUrl
  return {
    ...headers,
    deviceModel: hostDeviceInfo.value.deviceModel,
    systemVersion: hostDeviceInfo.value.system,
    Referer: origin,
    Origin: origin,
  }
}
