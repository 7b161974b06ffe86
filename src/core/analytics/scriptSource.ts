import {
  ANALYTICS_HOST,
  ANALYTICS_TEST_HOST,
  PEXA_GATEWAY_HOST,
  PEXA_GATEWAY_TEST_HOST,
} from '../settings'

/** Scripts have access to the whole page: load them only from this origin or configured hosts. */
export function isTrustedScript(address: string): boolean {
  const { protocol, origin } = new URL(address, window.location.href)
  if (origin === window.location.origin) return true
  const hosts = [ANALYTICS_HOST, ANALYTICS_TEST_HOST, PEXA_GATEWAY_HOST, PEXA_GATEWAY_TEST_HOST]
  return protocol === 'https:' && hosts.some((host) => host && new URL(host).origin === origin)
}
