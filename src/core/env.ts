import type { LocaleCode } from '../locales'
import { baseUrlTable, IMAGE_HOST, PEXA_GATEWAY_HOST, PEXA_GATEWAY_TEST_HOST } from './settings'
import { appInfo } from './state/app'

export type PackageName =
  'detail' | 'index' | 'space' | 'admin' | 'donation' | 'qelvorPeople' | 'dev'

export const PACKAGENAME = __PACKAGE__ as PackageName

export const lang: LocaleCode = __PACKAGE__ === 'qelvorPeople' ? 'en' : 'cn'

export const platform: 'pexa' | 'h5' = (window as { ZQ?: { openWebview?: unknown } }).ZQ
  ?.openWebview
  ? 'pexa'
  : 'h5'

/**
 * True if the page runs as a mini-program, in the messenger or the community's app. For what users
 * see, such as the title bar, check `hostManagesPages` of `#host` instead: it is also true in older
 * versions of the app.
 */
export const isPexa = platform === 'pexa'

export const buildConfig = {
  hasConsole: 'false',
  env: 'prod',
  versionName: __VERSION__,
  hash: __BUILD_HASH__,
}

const STATIC_PATH = '/static'
export const PC_PATH = '/next'
export const H5_PATH = '/h5'

export const StatusCode = {
  NO_LOGIN: '55000',
  NO_PERMISSION: '47000',
  NO_NETWORK: '6604029',
  NO_DATA_PERMISSION: '55004',
  POST_GONE: '69005',
  COMMENT_GONE: '69006',
  USER_DISABLE: '47001',
  TIMEOUT: '2300028',
} as const

/** Milliseconds, for the lists of popular posts. If one doesn't load, users can soon try again. */
export const SHORT_REQUEST_TIMEOUT = 7000

export const NewFeature = { DARK_MODE: 'DARK_MODE' } as const
/** The community's app uses these ids for the features above. */
export const NewFeatureId = { DARK_MODE: '7-1-1' } as const

export const LOCAL_FILE_SCHEME = 'zqfile://'

appInfo.env = buildConfig.env
appInfo.baseUrl = isPexa ? (baseUrlTable[`${appInfo.env}_${lang}`] ?? '') : window.location.origin

export function isProd(): boolean {
  if (isPexa) return appInfo.env === 'prod'
  if (appInfo.baseUrl === PEXA_GATEWAY_TEST_HOST) return false
  if (appInfo.baseUrl === PEXA_GATEWAY_HOST) return true
  const environments = Object.keys(baseUrlTable).filter((k) => baseUrlTable[k] === appInfo.baseUrl)
  return !environments.length || environments.some((name) => name.includes('prod'))
}

export const isKnownBaseUrl = (text: unknown): text is string =>
  Boolean(text) && Object.values(baseUrlTable).some((origin) => origin.trim() === text)

export const getStaticBaseUrl = (): string =>
  ((lang === 'cn' && isProd() && IMAGE_HOST) || appInfo.baseUrl) + STATIC_PATH
