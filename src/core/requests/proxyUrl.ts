/*
 * Turns service paths and image URLs into addresses of the gateway. The proxy path depends on
 * whether the user is a guest and whether a file or text is wanted. Outside the native app, API
 * and download paths stay as they are.
 */
import { isPexa, isProd, lang, PACKAGENAME } from '../env'
import { isApp } from '../page/userAgent'
import { COMPANY_DOMAIN, PEXA_GATEWAY_HOST, PEXA_GATEWAY_TEST_HOST } from '../settings'
import { appInfo } from '../state/app'
import { isGuest } from '../state/session'
import {
  DOWNLOAD_PROXY_PATH,
  FREE_DOWNLOAD_PROXY_PATH,
  FREE_TEXT_PROXY_PATH,
  TEXT_PROXY_PATH,
  throughGateway,
} from './gateway'

/**
 * These are functions because the user may sign in later: the proxy is chosen anew for each URL.
 */
const gatewayHost = () => (isProd() ? PEXA_GATEWAY_HOST : PEXA_GATEWAY_TEST_HOST)
const downloadProxy = () => (isGuest.value ? FREE_DOWNLOAD_PROXY_PATH : DOWNLOAD_PROXY_PATH)
/**
 * Guests get the free text proxy only in Chinese.
 */
const textProxy = () => (isGuest.value && lang === 'cn' ? FREE_TEXT_PROXY_PATH : TEXT_PROXY_PATH)

/**
 * For example, "/qzapi/a" in English and a test environment "beta" becomes
 * "/vaprel/pgat/ProxyForText/qzapi_en_beta/a" after the host.
 */
export function toProxyUrl(path: string, kind?: string): string {
  const proxy = kind === 'down' ? downloadProxy() : textProxy()
  const english = lang === 'en'
  return gatewayHost() + throughGateway(path, { proxy, english, env: appInfo.env, prod: isProd() })
}

export const toProxyApiUrl = (path: string): string => (isPexa ? toProxyUrl(path) : path)

/** For files that the native app uploads or downloads: the gateway has another path for them. */
export const toProxyDownloadUrl = (path: string, kind = 'down'): string =>
  isPexa ? toProxyUrl(path, kind) : path

export function toProxyImageUrl(url: string): string {
  if (PACKAGENAME !== 'qelvorPeople' || !isApp()) return url
  if (typeof url !== 'string' || !url.startsWith('https://') || !url.includes(COMPANY_DOMAIN))
    return url
  const segment = ['/tinyimage/', '/qzapi/user/images/preview/'].find((text) => url.includes(text))
  if (!segment) return url
  // Drops the original host: ".../tinyimage/a.png" becomes "/qztinyimage/a.png".
  const path = segment.replace('/tinyimage/', '/qztinyimage/') + url.split(segment).pop()
  // Images get the "_en" ending in every language.
  const to = { proxy: downloadProxy(), english: true, env: appInfo.env, prod: isProd() }
  return gatewayHost() + throughGateway(path, to)
}
