import { afterEach, expect, test, vi } from 'vitest'
import type { HostBridge } from './host'
import { loadSdk, settings } from './testing/startClient'

afterEach(() => {
  vi.unstubAllGlobals()
  for (const bridge of ['ZQ', 'XQH5']) delete (window as unknown as Record<string, unknown>)[bridge]
})

const query = 'appId=key&platform='

test.each([
  {
    config: { env: 'beta' },
    url: `https://analytics-test.qelvor.example/xqa/api/trackerload?isXMLHttpRequest=true&${query}web`,
  },
  {
    config: { platform: 'ostrel2' },
    url: `https://gateway.qelvor.example/vaprel/mag/ProxyForText/xqa_trackload/trackerload?isXMLHttpRequest=true&${query}ostrel`,
  },
  { config: { edition: 'osk' }, url: `https://osk.qelvor.example//trackerload?${query}web` },
])('the settings for $config come from $url', async ({ config, url }) => {
  const Client = await loadSdk()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  new Client({ ...settings, ...config })
  expect(window.fetch).toHaveBeenCalledWith(url, { credentials: 'include' })
})

function stubXhr() {
  const headers: Record<string, string> = {}
  class Xhr {
    status = 200
    responseText = '{"appId":"1"}'
    onload = () => {}
    open() {}
    setRequestHeader(name: string, value: string) {
      headers[name] = value
    }
    send() {
      this.onload()
    }
  }
  vi.stubGlobal('XMLHttpRequest', Xhr)
  return headers
}

test('the settings are requested only after the page has passed its token', async () => {
  const headers = stubXhr()
  const Client = await loadSdk()
  let give = (_token: string) => {}
  const authorization = (callback: (token: string) => void) => {
    give = callback
  }
  const client = new Client({ ...settings, edition: 'tarn', authorization })
  expect(headers).toEqual({})
  give('secret')
  await vi.waitFor(() => expect(client.config).toBeTruthy())
  expect(headers).toEqual({ 'x-other': 'secret' })
})

test('a retry of the request for the settings uses a new code from the app', async () => {
  let codes = 0
  const XQH5: HostBridge = {
    getAuthCode: async () => ({ code: `code${++codes}` }),
    fetch: vi.fn(async () => Promise.reject(new Error('no'))),
    fetchInternet: vi.fn(async () => ({ text: async () => '{"appId":"1"}' })),
  }
  Object.assign(window, { XQH5 })
  const Client = await loadSdk()
  const client = new Client({ ...settings, edition: 'osk', platform: 'ostrel' })
  await vi.waitFor(() => expect(client.config).toBeTruthy())
  const options = (code: string) => ({ method: 'get', headers: { 'Success-Code': code } })
  expect(XQH5.fetch).toHaveBeenCalledWith(expect.any(String), options('code1'))
  expect(XQH5.fetchInternet).toHaveBeenCalledWith(expect.any(String), options('code2'))
})
