import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { mainItem, schemas } from '../events'
import { collector, sentEvents, startClient, stubEntries } from '../testing/startClient'
import { byteSize } from '../text'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
  sessionStorage.clear()
  delete (window as { ZQ?: unknown }).ZQ
})

const KEY = '__oxm_request_queue_key__'
const stored = (storage = localStorage) => JSON.parse(storage.getItem(KEY)!)
const eids = () => sentEvents().map(({ eid }) => eid)

const event = (eid: unknown, data: object = {}, more: object = {}) => ({
  e: 'perf',
  eid,
  co: JSON.stringify({ schema: schemas.coSchema, data: [mainItem(data as never)] }),
  ...more,
})

test('many events are sent once each, in order, in batches of limited size', async () => {
  const { reportManager } = await startClient()
  const wanted = Array.from({ length: 100 }, (_, i) => String(i))
  for (const eid of wanted) reportManager.enqueueRequest(event(eid, { text: '帖'.repeat(1000) }))
  await vi.advanceTimersByTimeAsync(500)
  expect(collector.posts).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(10000)
  expect(eids()).toEqual(wanted)
  const sizes = collector.posts.map(byteSize)
  expect(Math.max(...sizes)).toBeLessThanOrEqual(65536)
  expect(Math.max(...sizes)).toBeGreaterThan(60000)
  expect(stored()).toEqual([])
})

test('events of the same moment are stored together', async () => {
  const { reportManager } = await startClient()
  const write = vi.spyOn(Storage.prototype, 'setItem')
  for (let i = 0; i < 30; i++) reportManager.enqueueRequest(event(i))
  await Promise.resolve()
  expect(write.mock.calls.filter(([key]) => key === KEY)).toHaveLength(1)
  expect(stored()).toHaveLength(30)
})

test('values are sent as text, and fields without a value are omitted', async () => {
  const { reportManager } = await startClient()
  reportManager.enqueueRequest({ e: 'se', a: 3, b: true, c: null, d: undefined, list: [1, 2] })
  await vi.advanceTimersByTimeAsync(500)
  const [{ data, schema }] = collector.posts.map((post) => JSON.parse(post))
  expect(schema).toBe('dmm:com.qelvor.vex.xqa.analytics/payload_data/jsonschema/1-0-4')
  expect(data).toEqual([
    {
      e: 'se',
      co: '',
      p: '',
      stm: expect.stringMatching(/^\d{13}$/),
      a: '3',
      b: 'true',
      list: '1,2',
    },
  ])
})

const parts = (count: number, total: number) =>
  Array.from({ length: count }, (_, i) => `${i}:`.padEnd(total / count, 'x'))
const numbers = (list: string[] | undefined) => list?.map((part) => Number.parseInt(part, 10))

test('an event that is too large for a batch is split', async () => {
  const { reportManager } = await startClient()
  const appData = { subAppKeys: 'sub', segments: parts(10, 900000) }
  reportManager.enqueueRequest(event('s', { appData }, { e: 'segs' }))
  reportManager.enqueueRequest(
    event('r', { url: 'u', appData: { subAppKeys: 'sub' }, resourceList: parts(5, 1800000) }),
  )
  reportManager.enqueueRequest(event('whole', { text: 'x'.repeat(900000) }))
  await vi.advanceTimersByTimeAsync(5000)
  const sent = sentEvents().map(({ e, eid, items }) => {
    const { appData, resourceList } = items[0] as {
      appData?: { segments?: string[] }
      resourceList?: string[]
    }
    return [e, eid, numbers(appData?.segments ?? resourceList)]
  })
  expect(sent).toEqual([
    ['segs', 's', [0, 1, 2, 3, 4]],
    ['segs', 's', [5, 6, 7, 8, 9]],
    ['perf', 'r', [2]],
    ['resource', 'r', [0, 1]],
    ['resource', 'r', [3, 4]],
    ['perf', 'whole', undefined],
  ])
})

test('a failed event is retried three times without delaying others', async () => {
  const { reportManager } = await startClient()
  collector.status = 500
  reportManager.enqueueRequest(event('late'))
  await vi.advanceTimersByTimeAsync(6000)
  collector.status = 200
  reportManager.enqueueRequest(event('next'))
  await vi.advanceTimersByTimeAsync(5000)
  expect(eids()).toEqual(['next', 'late'])

  collector.status = 500
  reportManager.enqueueRequest(event('lost'))
  await vi.advanceTimersByTimeAsync(16000)
  collector.status = 200
  await vi.advanceTimersByTimeAsync(20000)
  expect(eids()).toEqual(['next', 'late'])
})

test('events stay stored if leaving the page aborts their request', async () => {
  const { reportManager } = await startClient()
  const post = vi.spyOn(reportManager, 'request').mockRejectedValue(new Error('aborted'))
  reportManager.enqueueRequest(event('last'))
  // When a page is closed, promises still run, but no timers.
  vi.advanceTimersByTime(500)
  for (let i = 0; i < 20; i++) await Promise.resolve()
  expect(post).toHaveBeenCalledOnce()
  expect(stored()).toHaveLength(1)
})

test('a browser without support for keepalive still sends the events', async () => {
  const { reportManager } = await startClient()
  const send = vi.mocked(window.fetch)
  const answer = send.getMockImplementation()!
  let refused = 0
  send.mockImplementation(async (url, options) => {
    if (!options?.keepalive) return answer(url, options)
    refused++
    throw new TypeError('Failed to fetch')
  })
  for (const eid of ['1', '2']) {
    reportManager.enqueueRequest(event(eid))
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(eids()).toEqual(['1', '2'])
  expect(refused).toBe(1)
})

test.each([
  { storageType: 'localStorage', storage: () => localStorage, other: () => sessionStorage },
  { storageType: 'sessionStorage', storage: () => sessionStorage, other: () => localStorage },
])('unsent events stay in $storageType for the next page', async (kind) => {
  const { storageType, storage, other } = kind
  const first = await startClient({ storageType })
  await first.reportManager.enqueueRequest(event('old'))
  expect(stored(storage())).toMatchObject([{ evt: { eid: 'old' } }])
  expect(other().getItem(KEY)).toBeNull()
  vi.clearAllTimers()
  const second = await startClient({ storageType })
  second.reportManager.enqueueRequest(event('new'))
  await vi.advanceTimersByTimeAsync(500)
  expect(eids()).toEqual(['old', 'new'])
})

test('a broken or full storage, or one with invalid data, causes no errors', async () => {
  localStorage.setItem(KEY, '[{"evt":"x"},null')
  const first = await startClient()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full')
  })
  first.reportManager.enqueueRequest(event('1'))
  await vi.advanceTimersByTimeAsync(500)
  expect(eids()).toEqual(['1'])
  vi.restoreAllMocks()
  localStorage.setItem(KEY, '[{"evt":"x"},null]')
  const second = await startClient()
  second.reportManager.enqueueRequest(event('2'))
  await vi.advanceTimersByTimeAsync(500)
  expect(eids()).toEqual(['2'])
})

test('when the page is closed, the first events are sent as beacons and stay stored', async () => {
  const sendBeacon = vi.fn((_url: string, _body: Blob) => true)
  Object.assign(navigator, { sendBeacon })
  const { reportManager } = await startClient()
  reportManager.enqueueRequest(event('large', { text: 'x'.repeat(70000) }))
  for (let i = 0; i < 20; i++) reportManager.enqueueRequest(event(i))
  for (let i = 0; i < 2; i++) window.dispatchEvent(new Event('pagehide'))
  expect(sendBeacon).toHaveBeenCalledTimes(11)
  const [url, body] = sendBeacon.mock.calls[0]
  expect([url, body.type]).toEqual(['https://reports.example/xqa/p', 'application/json'])
  await Promise.resolve()
  expect(stored()).toHaveLength(21)
})

test('the surrounding app sends the events, and they contain its name', async () => {
  const posts: string[] = []
  let statusCode = 500
  const ZQ = {
    getAppBaseInfo: async () => ({ appName: 'host', version: '9', host: { appId: 'mini' } }),
    fetch: async (url: string, options: { body?: string }) => {
      if (url.includes('trackerload'))
        return { data: { appId: '1', collectorUrl: 'reports.example/collect' } }
      if (statusCode === 200) posts.push(`${url} ${options.body}`)
      return { statusCode }
    },
  }
  Object.assign(window, { ZQ })
  const { reportManager } = await startClient({ platform: 'ostrel2' })
  reportManager.enqueueRequest(event('1'))
  await vi.advanceTimersByTimeAsync(1000)
  statusCode = 200
  await vi.advanceTimersByTimeAsync(20000)
  const sent = posts.filter((post) => post.includes('"eid":"1"'))
  expect(sent).toHaveLength(1)
  expect(sent[0]).toMatch(
    /^https:\/\/reports.example\/collect .*"man":"host","mav":"9","map":"mini"/,
  )
})

test('an idle page sends nothing after its first events', async () => {
  const emit = stubEntries('resource')
  const client = await startClient({ isAjax: 1, supports: ['perf', 'pst', 'ajaxIntercept'] })
  // Without the time of the page load, which jsdom lacks, the SDK would report its own requests.
  Object.assign(client.state, { navigationResouceTiming: { loadEventEnd: 1 } })
  client.xqa('trackPageView', 'P1')
  const name = 'https://reports.example/xqa/p'
  /** Also passes the SDK's own requests to its observers, as browsers do. It must ignore them. */
  const wait = async (seconds: number) => {
    for (let i = 0; i < seconds; i++) {
      const before = collector.posts.length
      await vi.advanceTimersByTimeAsync(1000)
      const entry = { name, initiatorType: 'fetch', startTime: performance.now(), duration: 1 }
      if (collector.posts.length > before) emit('resource', entry)
    }
    return collector.posts.length
  }
  const first = await wait(15)
  expect(first).toBeGreaterThan(0)
  expect(await wait(60)).toBe(first)
})

test('a disabled client sends nothing', async () => {
  const client = await startClient({ enable: false })
  client.xqa('trackPageView', 'P1')
  await vi.advanceTimersByTimeAsync(1000)
  expect(sentEvents()).toEqual([])
})
