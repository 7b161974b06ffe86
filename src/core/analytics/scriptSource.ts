import {
  ANALYTICS_HOST,
  ANALYTICS_TEST_HOST,
  PEXA_GATEWAY_HOST,
  PEXA_GATEWAY_TEST_HOST,
} from '../settings'

/** Foreign code runs with all rights of the page, so it comes from known places only. */
export function isTrustedScript(address: string): boolean {
  const { protocol, origin } = new URL(address, window.location.href)
  if (origin === window.location.origin) return true
  const hosts = [ANALYTICS_HOST, ANALYTICS_TEST_HOST, PEXA_GATEWAY_HOST, PEXA_GATEWAY_TEST_HOST]
  return protocol === 'https:' && hosts.some((host) => host && new URL(host).origin === origin)
}
