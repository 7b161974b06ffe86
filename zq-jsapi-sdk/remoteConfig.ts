import { callHost, hasHostCall, hostCallOptions, isZqRuntime } from './host'
import { settings } from './settings'
import type { UserConfig } from './types'

const inMessenger = (platform: string) => platform === 'ostrel' || platform === 'ostrel2'

function endpoint({ edition, platform, env }: UserConfig): string {
  const isBeta = env === 'beta'
  const {
    consolePrefix,
    tarnHost,
    tarnTestHost,
    oskHost,
    oskTestHost,
    gatewayHost,
    gatewayTestHost,
    analyticsHost,
    analyticsTestHost,
  } = settings
  if (edition === 'tarn') return `${isBeta ? tarnTestHost : tarnHost}/${consolePrefix}`
  if (edition === 'osk') return `${isBeta ? oskTestHost : oskHost}/${consolePrefix}`
  if (inMessenger(platform))
    return `${isBeta ? gatewayTestHost : gatewayHost}/vaprel/mag/ProxyForText/xqa_trackload`
  return isBeta ? `${analyticsTestHost}/xqa/api` : `${analyticsHost}/xqa/open`
}

export function trackerloadUrl(config: UserConfig): string {
  const { edition, appKey, platform } = config
  const pairs = [
    ['isXMLHttpRequest', edition === 'vex' ? 'true' : undefined],
    ['appId', appKey],
    ['platform', platform === 'ostrel2' ? 'ostrel' : platform],
  ]
  const query = pairs
    .filter(([, value]) => typeof value === 'string')
    .map(([key, value]) => `${key}=${value}`)
    .join('&')
  return `${settings.scheme}${endpoint(config)}/trackerload?${query}`
}

interface GetOptions {
  method?: string
  headers?: Record<string, string>
  timeout?: number
  withCredentials?: boolean
  body?: string
}

export function plainGet(url: string, options: GetOptions = {}): Promise<string> {
  const { method = 'get', headers = {}, timeout = 0, withCredentials = false, body } = options
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open(method, url, true)
    request.timeout = timeout
    request.withCredentials = withCredentials
    for (const name of Object.keys(headers)) request.setRequestHeader(name, headers[name])
    request.onload = () => {
      const { status, statusText, responseText } = request
      if (status >= 200 && status < 300) resolve(responseText)
      else {
        const msg = new Error(statusText || `Request failed with status code ${status}`)
        reject({ msg, status })
      }
    }
    request.onerror = () => reject({ msg: 'Network Error', status: request.status })
    request.ontimeout = () => reject({ msg: 'timeout exceeded', status: request.status })
    request.send(body)
  })
}

export async function hostFetchWithAuthCode(
  url: string,
  options: GetOptions,
  asksForCode: boolean,
): Promise<string> {
  const withCode = async () => {
    const answer =
      asksForCode && hasHostCall('getAuthCode')
        ? await callHost('getAuthCode', hostCallOptions())
        : undefined
    const code = answer?.code || answer?.authCode || ''
    return { ...options, headers: { ...options.headers, 'Success-Code': code } }
  }
  let authorised = await withCode()
  if (hasHostCall('fetch')) {
    try {
      return await (await callHost('fetch', url, authorised)).text()
    } catch {
      // Each code is valid only once, so a retry needs a new one.
      authorised = await withCode()
    }
  }
  const name = hasHostCall('fetchInternet') ? 'fetchInternet' : 'request'
  return (await callHost(name, url, hostCallOptions(authorised))).text()
}

/** The authorised request that some editions need; undefined if a plain request is enough. */
export function authorisedRequest(config: UserConfig, url: string): Promise<string> | undefined {
  const { edition, platform, authorization } = config
  if (edition === 'tarn') {
    if (typeof authorization === 'function') {
      const token = new Promise<string>((resolve) => authorization(resolve))
      return token.then((value) => plainGet(url, { headers: { 'x-other': value } }))
    }
    if (inMessenger(platform)) return hostFetchWithAuthCode(url, { method: 'get' }, false)
    const headers = { 'x-origin': window.location.origin }
    return plainGet(url, { headers, withCredentials: true })
  }
  if (edition === 'osk' && hasHostCall('getAuthCode')) {
    if (inMessenger(platform)) return hostFetchWithAuthCode(url, { method: 'get' }, true)
    if (platform === 'ostrelh5') {
      return callHost('getAuthCode', hostCallOptions()).then((answer) =>
        plainGet(url, { headers: { 'Success-Code': answer?.code || '' } }),
      )
    }
  }
}

export async function openRequest(config: UserConfig, url: string): Promise<unknown> {
  const byHost = inMessenger(config.platform) && hasHostCall('fetch')
  const options = { credentials: 'include' } as const
  const response = byHost
    ? await callHost('fetch', url, hostCallOptions(options))
    : await window.fetch(url, options)
  return byHost && isZqRuntime ? response.data : response.text()
}

export function parseConfigField<T extends object>(value: unknown, fallback: T): T {
  let parsed = value
  try {
    if (typeof value === 'string') parsed = JSON.parse(value)
  } catch {
    return fallback
  }
  const fits =
    parsed && typeof parsed === 'object' && Array.isArray(parsed) === Array.isArray(fallback)
  return fits ? (parsed as T) : fallback
}
