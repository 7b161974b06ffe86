/*
 * Joins a host and `STATIC_PATH`; an empty `IMAGE_HOST` falls back to `appInfo.baseUrl`.
 */
import { isProd, lang, STATIC_PATH } from './env'
import { IMAGE_HOST } from './settings'
import { appInfo } from './state/app'

export const getStaticBaseUrl = (): string =>
  ((lang === 'cn' && isProd() && IMAGE_HOST) || appInfo.baseUrl) + STATIC_PATH
