/*
 * Checks whether the app or the browser sends a request, and with which headers. The bridge and
 * `fetch` are replaced by stubs that record their use.
 */
import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test.each([
  { phone: 'iPhone', url: '/activityapi/services/api/v1/submit', way: 'browser' },
  { phone: 'iPhone', url: '/activityapi/services/api/v1/suggestion', way: 'app' },
  { phone: 'Android', url: '/activityapi/services/api/v1/submit', way: 'app' },
])('on $phone the $way sends $url', async ({ phone, url, way }) => {
  // `sendRequest` decides on loading whether the app can send, so each case needs fresh modules,
  // imported only after the user agent and the bridge are set.
  vi.resetModules()
  const ways: string[] = []
  // This version is just above 9000000, the last one that counts as too old.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`${phone} ZeforaApp Version:9000002`)
  vi.stubGlobal('QzJsCallApp', {
    doSomeOpenInQzApp(text: string) {
      const { data, callBack } = JSON.parse(text)
      // Only messages with a `url` count as requests, as the bridge carries other calls too.
      if (data.url) ways.push('app')
      const answers = window as unknown as Record<string, ((text: string) => void) | undefined>
      answers[callBack]?.('{"status":0,"message":"success"}')
    },
  })
  vi.stubGlobal('fetch', async () => {
    ways.push('browser')
    return new Response('{"status":0,"message":"success"}')
  })
  const { sendRequest } = await import('./sendRequest')
  expect((await sendRequest({ method: 'post', url, data: {} })).status).toBe(0)
  expect(ways).toEqual([way])
})

test('if the app is too old to send requests, moderators are treated as normal users', async () => {
  vi.resetModules()
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android ZeforaApp Version:8000000')
  const fetch = vi.fn(async (_url: string, _options: RequestInit) => new Response('{"status":"0"}'))
  vi.stubGlobal('fetch', fetch)
  // Imported after the reset, so that this is the same `appInfo` that `sendRequest` uses.
  const { appInfo } = await import('../../core/state/app')
  appInfo.isAdmin = true
  const { sendRequest } = await import('./sendRequest')
  await sendRequest({ method: 'get', url: '/qzapi/a' })
  // Even with `isAdmin` set, the fixed page headers must win.
  const headers = fetch.mock.calls[0][1].headers as Headers
  expect(headers.get('appMngModeSwitch')).toBe('OFF')
})
