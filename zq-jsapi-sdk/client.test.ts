import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SdkStatus } from './client'
import { loadSdk, sentEvents, settings, startClient } from './testing/startClient'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(console, 'log').mockImplementation(() => {})
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
})

test('commands called before the settings have loaded run later, in order, before the plug-ins start', async () => {
  const Client = await loadSdk({ appId: '1', collectorUrl: 'reports.example' })
  const seen: unknown[] = []
  const plugin = { name: 'Own', afterInit: () => seen.push('plug-in') }
  const client = new Client({ ...settings, appKey: 'key.debug', plugins: [plugin] })
  client.xqa('setUserId', 'u1')
  client.xqa('trackPageView', 'P1')
  client.xqa('getPageCode', (code: string) => seen.push(code))
  await vi.advanceTimersByTimeAsync(600)
  expect(seen).toEqual(['P1', 'plug-in'])
  expect(sentEvents('pv')).toMatchObject([
    { aid: 'key', page_code: 'P1', uid: 'u1', isTourist: 'false', tv: 'js-core-next-1.2.1' },
  ])
  expect(client.xqa('nothing')).toBe(false)
  client.xqa('setUserId', 5)
  client.xqa('setAppId', 'other')
  expect(client.state.basicInfo).toMatchObject({ uid: 'u1', aid: 'other' })
})

test('a page gets only one global `xqa`, and each application only one client', async () => {
  const Client = await loadSdk({ appId: '1', collectorUrl: 'reports.example' })
  const { supports, ...web } = settings
  const first = new Client(web)
  const second = new Client({ ...web, appKey: 'second' })
  const third = new Client({ ...settings, appKey: 'key.debug' })
  await vi.advanceTimersByTimeAsync(0)
  expect([first, second, third].map(({ status }) => status)).toEqual([
    SdkStatus.DONE,
    SdkStatus.PROCESSING,
    SdkStatus.PROCESSING,
  ])
  expect((window as { xqa?: (name: string) => unknown }).xqa!('getAppKey')).toBe('key')
  const [address, { body }] = vi
    .mocked(window.fetch)
    .mock.calls.find(([url]) => String(url).includes('xqa_p'))! as [string, { body: string }]
  expect(address).toBe('https://gateway.qelvor.example/vaprel/mag/ProxyForText/xqa_p')
  expect(JSON.parse(body).failData[0]).toMatchObject({
    aid: 'second',
    t: 'repeated_initialization',
  })
})

test.each([
  { why: 'a key is missing', config: { env: '' }, reply: { appId: '1' }, status: SdkStatus.FAILED },
  { why: 'the reply names no application', config: {}, reply: {}, status: SdkStatus.FAILED },
  {
    why: 'the reply is no JSON',
    config: {},
    reply: '<html>',
    status: SdkStatus.TRACKERLOAD_FINISHED,
  },
])('the client sends nothing if $why', async ({ config, reply, status }) => {
  const Client = await loadSdk(reply)
  const client = new Client({ ...settings, ...config })
  client.xqa('trackPageView', 'P1')
  await vi.advanceTimersByTimeAsync(1000)
  expect(client.status).toBe(status)
  expect(sentEvents()).toEqual([])
})

test('remote settings may be JSON text; invalid ones are ignored', async () => {
  const client = await startClient(
    { supports: ['whiteScreen', 'freeze'], intervalUpload: 900 },
    {
      collectorFilters: 'not JSON',
      collectorElementGroup: '{"btn":["a"]}',
      fmpConfig: '{}',
      trackerProperties: '[{"switchName":"detectWhiteScreen","switchValue":"0"}]',
      intervalUpload: 700,
      ['__proto__']: { enable: false },
    },
  )
  expect(client.config).toMatchObject({
    collectorFilters: ['reports.example/xqa/p'],
    collectorElementGroup: { btn: ['a'] },
    fmpConfig: [],
    supports: ['freeze'],
    intervalUpload: 700,
  })
  expect(client.config.enable).toBeUndefined()
})

test('the script runs the commands that the page called before it loaded', async () => {
  const { supports, ...TRACKER_CONFIG } = settings
  const src = 'http://kit.example:8080/dist/oxm_f.js?_2027-01-01'
  const element = Object.assign(document.createElement('script'), { TRACKER_CONFIG, src })
  vi.spyOn(document, 'currentScript', 'get').mockReturnValue(element)
  await loadSdk({ appId: '1', collectorUrl: 'reports.example' })
  const queue = Object.assign(() => {}, {
    q: [
      ['setUserId', '7'],
      ['trackPageView', 'P2'],
    ],
  })
  Object.assign(window, { xqa: queue })
  await import('./script')
  await vi.advanceTimersByTimeAsync(600)
  expect(sentEvents('pv')).toMatchObject([{ page_code: 'P2', uid: '7' }])
  const [settingsAddress] = vi.mocked(window.fetch).mock.calls[0]
  expect(settingsAddress).toContain('http://kit.example:8080/xqa/open/trackerload?')
})
