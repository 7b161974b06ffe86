import { lang, platform } from '../env'
import { deviceCode, getAppVersion, isApp } from '../page/userAgent'
import { baseUrlTable } from '../settings'
import { appInfo, hostDeviceInfo } from '../state/app'
import { createUuid } from '../text/ids'

export type HeaderRecord = Record<string, unknown>

export function getCommonHeaders(): HeaderRecord {
  const isAdminMode = isApp() && appInfo.isAdmin
  const headers: HeaderRecord = {
    'Content-Type': 'application/json',
    'X-Tracerid': createUuid(),
    device: deviceCode(),
    appMngModeSwitch: isAdminMode ? 'ON' : 'OFF',
    version: String(getAppVersion()),
  }
  if (platform !== 'pexa') return headers
  const origin = (lang === 'en' && baseUrlTable[`${appInfo.env}_en`]) || appInfo.baseUrl
  return {
    ...headers,
    'User-Agent': navigator.userAgent,
    deviceModel: hostDeviceInfo.value.deviceModel,
    systemVersion: hostDeviceInfo.value.system,
    Referer: origin,
    Origin: origin,
  }
}
