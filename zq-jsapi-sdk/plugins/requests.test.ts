/*
 * Checks how intercepted requests turn into error records, resource records and trace headers.
 * Requests go through fetch, a fake XMLHttpRequest or a fake host app, and each test compares what
 * the page gets with what the client stores or sends. Fakes are installed before the client
 * starts, so that it wraps them instead of the real ones. Fake timers pass the delays before
 * reports are sent.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sentEvents, setPageAnswer, startClient, stubEntries } from '../testing/startClient'
import type { ErrorRecord } from './errorRecord'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  localStorage.clear()
  // The host object is assigned directly to the window, so unstubbing the globals doesn't remove
  // it.
  delete (window as { XQH5?: unknown }).XQH5
})

const features = ['ajaxIntercept', 'error', 'perf']

/**
 * The config is the client's own and can override the defaults here, while the reply stands for
 * the server's settings. A page view is reported first, so that later records have the page code
 * P1.
 */
async function watchRequests(config: object = {}, reply: object = {}) {
  const client = await startClient({ isAjax: 1, supports: features, ...config }, reply)
  client.xqa('trackPageView', 'P1')
  await vi.advanceTimersByTimeAsync(600)
  return client
}

async function reportedErrors(): Promise<ErrorRecord[]> {
  // Errors are sent in batches after a delay, so this waits much longer than the other helpers.
  await vi.advanceTimersByTimeAsync(11000)
  return sentEvents('pst').reduce<ErrorRecord[]>(
    (all, { items }) => all.concat(items[0].errorList),
    [],
  )
}

test('failed requests are reported, but not 401, 403 or those to the collector', async () => {
  await watchRequests({}, { collectorFilters: ['/mine'] })
  const statuses: Record<string, number> = { a: 200, b: 401, c: 403, d: 500, mine: 500 }
  setPageAnswer((url) => {
    const status = statuses[url.slice(1)]
    // A path that isn't in the table behaves like a lost connection: fetch rejects with a
    // TypeError.
    if (!status) throw new TypeError('Failed to fetch')
    return new Response('', { status, statusText: 'answer' })
  })
  const got = await Promise.all(Object.keys(statuses).map((name) => fetch(`/${name}`)))
  // The page must get its responses unchanged, including those that are reported or ignored.
  expect(got.map(({ status }) => status)).toEqual(Object.values(statuses))
  await expect(fetch('/offline', { method: 'put' })).rejects.toThrow('Failed to fetch')
  const { origin } = window.location
  // Of the six requests, two are left: 200 is no failure, 401 and 403 are excluded, and /mine
  // matches the collector filter. A rejected fetch has status 0 and the error's message as its
  // text.
  expect(await reportedErrors()).toMatchObject([
    {
      n: 'ajax',
      method: 'GET',
      pageCode: 'P1',
      data: { resourceUrl: `${origin}/d`, status: 500, text: 'answer' },
    },
    {
      n: 'ajax',
      method: 'PUT',
      data: { resourceUrl: `${origin}/offline`, status: 0, text: 'Failed to fetch' },
    },
  ])
})

/** Finishes immediately with the status in the URL. */
class FakeXhr extends EventTarget {
  readyState = 0
  status = 0
  statusText = ''
  responseURL = ''
  onreadystatechange: ((event: Event) => void) | null = null
  headers: string[] = []
  constructor() {
    super()
    // The handler is looked up at each event, so one that is assigned after opening still gets
    // called, as with a real request.
    this.addEventListener('readystatechange', (event) => this.onreadystatechange?.(event))
  }
  /**
   * Signals state 1 before it returns, so listeners run inside this call.
   */
  open(_method: string, url: string) {
    this.responseURL = url
    this.headers = []
    this.turn(1)
  }
  setRequestHeader(name: string, value: string) {
    this.headers.push(`${name}: ${value}`)
  }
  send() {
    // The path is the status: '/404' gives 404. It has to be set before the state turns to 4,
    // because listeners read it then.
    this.status = Number(this.responseURL.slice(1))
    this.turn(4)
  }
  private turn(state: number) {
    this.readyState = state
    this.dispatchEvent(new Event('readystatechange'))
  }
}

test('a reused request object counts each request once', async () => {
  vi.stubGlobal('XMLHttpRequest', FakeXhr)
  const { state } = await watchRequests()
  const page = vi.fn()
  const request = new XMLHttpRequest()
  for (const url of ['/500', '/200', '/404']) {
    request.open('get', url)
    // The page assigns its handler anew after each opening, which must not cut the client off from
    // the request's end.
    request.onreadystatechange = page
    // The request counts as pending from opening, not from sending.
    expect(state.ajaxs).toHaveLength(1)
    request.send()
  }
  expect(state.ajaxs).toHaveLength(0)
  const finished = Array.from(state.xhrMap.values()).map((list) => list.map(({ status }) => status))
  // Three separate lists show that a reused object doesn't mix up the records of its requests.
  expect(finished).toEqual([[500], [200], [404]])
  expect((await reportedErrors()).map(({ data }) => data?.status)).toEqual([500, 404])
  expect(page).toHaveBeenCalled()
})

const sentHeaders = (path: string) => {
  // Throws if no request with this path was answered, which fails the test.
  const call = answered.find(([url]) => url.endsWith(path))!
  return new Headers(call[1].headers)
}
const answered: [string, RequestInit][] = []

test.each([
  { enableAPM: 1, traced: 0 },
  { enableAPM: 2, traced: 1 },
])(
  "only requests to the page's origin get trace headers (enableAPM $enableAPM)",
  async ({ enableAPM, traced }) => {
    const { state } = await watchRequests({ enableAPM })
    // The list is shared by both runs of the test, so the answers of the first must not be found
    // in the second.
    answered.length = 0
    setPageAnswer((url, options) => {
      answered.push([url, options])
      return new Response('', { status: 404 })
    })
    await fetch('/own')
    await fetch('/marked', { headers: { 'X-TracerId': 'mine' } })
    await fetch('https://other.example/x')
    const own = sentHeaders('/own')
    expect(own.get('x-tracerid')).toBeTruthy()
    expect(sentHeaders('/marked').get('x-tracerid')).toBe('mine')
    expect([...sentHeaders('/x')]).toEqual([])
    // With enableAPM 2 there is one segment, for /own. The request that brought its own id is not
    // recorded, nor is the one to another origin.
    expect(state.segments).toHaveLength(traced)
    // Split at the hyphens, the header has its version at 0, the trace id at 1, the plain '0' at
    // 3, then the app key and the version 'A' encoded. Without the header, the list is empty.
    const fields = own.get('sw8')?.split('-') ?? []
    expect(fields.slice(3, 6)).toEqual(traced ? ['0', btoa('key'), btoa('A')] : [])
    if (!traced) return
    expect(atob(fields[1])).toBe(own.get('x-tracerid'))
    // The 404 answer is what makes the span an error.
    expect(state.segments[0].spans).toMatchObject([{ isError: true, spanType: 'Exit' }])
  },
)

test('trace headers that the page sets itself are kept', async () => {
  vi.stubGlobal('XMLHttpRequest', FakeXhr)
  await watchRequests({ enableAPM: 2 })
  const send = (headers: Record<string, string>) => {
    const request = new FakeXhr()
    request.open('get', '/200')
    // Set between opening and sending, which is why the client can't decide about its own headers
    // any earlier.
    for (const name of Object.keys(headers)) request.setRequestHeader(name, headers[name])
    request.send()
    return request.headers
  }
  // Header names are compared without regard to case, so this one counts as x-tracerid and neither
  // header is added.
  expect(send({ 'X-TracerId': 'mine' })).toEqual(['X-TracerId: mine'])
  expect(send({ accept: 'text' })).toEqual([
    'accept: text',
    expect.stringMatching(/^x-tracerid: \w+/),
    expect.stringMatching(/^sw8: 1-/),
  ])
})

test('requests that the surrounding app sends are reported with their responses', async () => {
  const emit = stubEntries('resource')
  // Covers an answer with a status, one without, a rejection with JSON text and one with plain
  // text.
  const answers: Record<string, () => Promise<unknown>> = {
    '/good': async () => ({ statusCode: 200 }),
    '/none': async () => ({}),
    '/gone': () => Promise.reject('{"code":404,"message":"gone"}'),
    '/odd': () => Promise.reject('no connection'),
  }
  const reply = {
    appId: '1',
    collectorUrl: 'reports.example',
    collectorFilters: ['reports.example'],
  }
  const bodies: string[] = []
  const XQH5 = {
    getAppInfo: async () => ({ appName: 'host', versionName: '1' }),
    getDeviceInfo: async () => ({ deviceID: 'real' }),
    async fetch(url: string, options: { body: string }) {
      // The client loads its settings through the host too, so this call has to answer with them.
      // Other calls count as reports.
      if (url.includes('/trackerload')) return { text: async () => JSON.stringify(reply) }
      bodies.push(options.body)
      return { status: 200 }
    },
    fetchIntranet: (url: string) => answers[url](),
  }
  Object.assign(window, { XQH5 })
  const { state } = await watchRequests({ platform: 'ostrel' })
  emit('resource')
  // Two of the answers reject. The rejection still reaches the caller and is swallowed here.
  for (const url of Object.keys(answers)) await XQH5.fetchIntranet(url).catch(() => {})
  const { origin } = window.location
  expect(state.resourceList).toMatchObject([
    { name: `${origin}/good`, status: 200, type: 'XQH5.fetchIntranet', pageCode: 'P1' },
    { name: `${origin}/none`, status: 200 },
    { name: `${origin}/gone`, status: 404 },
    { name: `${origin}/odd`, status: 200 },
  ])
  const errors = Array.from(state.errorMap.values())[0]
  // The JSON rejection supplies both message and status. The plain text one can't be parsed and
  // leaves an empty message and status 0.
  expect(errors.map(({ message, data }) => [message, data?.status])).toEqual([
    ['gone', 404],
    ['', 0],
  ])
})

test('each resource gets the trace id of the request with the nearest start time', async () => {
  const emit = stubEntries('resource')
  const { state } = await watchRequests({}, { collectorFilters: ['/mine'] })
  const name = `${window.location.origin}/a`
  const finished = (startHighResTime: number) => ({
    startHighResTime,
    uniqueId: `at${startHighResTime}`,
    traceId: `trace${startHighResTime}`,
    initiatorType: 'fetch' as const,
    url: name,
    method: 'GET',
    status: 200,
  })
  // Two finished requests for the same URL, started at 700 and 705, wait to be matched with their
  // entries.
  state.fetchMap.set(name, [finished(700), finished(705)])
  // Drops what was collected during the start, so that the list holds just the entries emitted
  // below.
  state.resourceList = []
  const entry = (startTime: number, more = {}) => ({
    name,
    startTime,
    initiatorType: 'fetch',
    duration: 9,
    ...more,
  })
  emit(
    'resource',
    entry(704),
    entry(701),
    entry(702),
    entry(703, { name: '/mine', initiatorType: 'img' }),
  )
  // The entry at 704 takes the request of 705, and 701 takes that of 700. Each request is used
  // once, so 702 finds none left and gets a random id without a trace id.
  expect(state.resourceList.map(({ eid, xtracerid }) => [eid, xtracerid])).toEqual([
    ['at705', 'trace705'],
    ['at700', 'trace700'],
    [expect.stringMatching(/^\w{32}$/), undefined],
    [expect.stringMatching(/^\w{32}$/), undefined],
  ])
  state.resourceList = []
  // Once the view is no longer the home page, an entry that matches the collector filter is left
  // out.
  state.pvDataList[0].isHomePage = false
  emit('resource', entry(703, { name: '/mine' }))
  expect(state.resourceList).toEqual([])
})
