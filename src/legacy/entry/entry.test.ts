/*
 * Covers what happens before the main program starts: redirects to the newer page, early requests,
 * and the handling of files that fail to load. The tests share one `window`, so the bridge, the
 * hash and the timers are reset after each of them, while the listener for load errors is
 * registered once and stays.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { currentAddress } from './index'
import { reload, watchLoadErrors } from './loadErrors'
import { preFetch } from './preFetch'
import { getPreList } from './preMap'

const page = window as unknown as {
  QzJsCallApp?: { doSomeOpenInQzApp: (text: string) => void }
  preRes: Record<string, Promise<unknown>>
  [answer: string]: unknown
}

beforeAll(watchLoadErrors)
afterEach(() => {
  vi.useRealTimers()
  page.QzJsCallApp = undefined
  window.location.hash = ''
})

// The query stays in front of the hash, and an address without a route gets `#/`.
test.each([
  [
    'https://a.example/h5/detail/#/index?uuid=1',
    'https://a.example/h5/detail/new.html#/index?uuid=1',
  ],
  ['https://a.example/h5/space/index.html#/user', 'https://a.example/h5/space/new.html#/user'],
  [
    'https://a.example/h5/space/index.html?a=b#/user',
    'https://a.example/h5/space/new.html?a=b#/user',
  ],
  ['https://a.example/h5/detail/index.html', 'https://a.example/h5/detail/new.html#/'],
  ['https://a.example/h5/space/?a=b', 'https://a.example/h5/space/new.html?a=b#/'],
])('a browser that opens %s is redirected to %s', (address, current) => {
  expect(currentAddress(address)).toBe(current)
})

test.each([
  ['#/user?module=collect', ['spaceCollectPre']],
  [
    '#/user?tab=subscribed&module=message',
    ['messagesUnreadCountPre', 'masknameList', 'messagesSubscribedUnreadPre', 'masknameList'],
  ],
  ['#/subject?id=', ['subjectInfoPre', 'subjectRecommendListPre', 'subjectPostListPre']],
  ['#/reportPage?uuid=1', ['denouncesOptionsPre']],
  ['#/index', []],
  ['?uuid=1', []],
])('%s prefetches %o', (route, types) => {
  // Order and repetition count: `masknameList` is expected twice for the subscribed messages.
  expect(getPreList(`https://a.example/h5/space/${route}`).map(({ type }) => type)).toEqual(types)
})

test('a request that needs data of another response is sent after it', async () => {
  const urls: string[] = []
  page.QzJsCallApp = {
    doSomeOpenInQzApp(text) {
      const { data, callBack } = JSON.parse(text)
      urls.push(data.url.split('/').slice(-3).join('/'))
      const ids = { messageIds: ['8'] }
      // One request succeeds, the one for the unread ids. The others get status 1, so the ids in
      // the later request can have come from that response alone.
      const answer = data.url.endsWith('unread/id') ? { status: '0', data: ids } : { status: '1' }
      // The answer comes in a later task, after the call that sent the message has returned.
      setTimeout(() => (page[callBack] as (text: string) => void)(JSON.stringify(answer)))
      if (data.url.endsWith('interactive/list/get')) expect(data.body).toEqual(ids)
    },
  }
  window.location.hash = '#/user?tab=interacting&module=message'
  preFetch()
  // The second request depends on the first response, so it can't have been sent yet when
  // `preFetch` returns.
  await vi.waitFor(() => expect(urls).toContain('interactive/list/get'))
  expect(Object.keys(page.preRes)).toContain('messageInteractingMessagePre')
})

test.each([
  { file: '/assets/qz-index-1a2b3c4d.js', operations: [43, 65] },
  { file: '/dist/oxm_f.js', operations: [] },
])(
  'if $file fails to load, the app gets $operations (43: hide the loading sign, 65: error page)',
  ({ file, operations }) => {
    const received: number[] = []
    page.QzJsCallApp = { doSomeOpenInQzApp: (text) => received.push(JSON.parse(text).doSomeType) }
    const script = document.body.appendChild(document.createElement('script'))
    script.src = file
    // A dispatched event stands for the failed load. It doesn't bubble, but the listener on
    // `window` gets it in the capture phase. The name `qz-…` marks the main script, while the
    // other file matches no rule and is ignored.
    script.dispatchEvent(new Event('error'))
    expect(received).toEqual(operations)
  },
)

test('a file that always fails is retried ten times', async () => {
  vi.useFakeTimers()
  let times = 0
  const load = (address: string) => {
    expect(address).toMatch(/^\/svg\/a\.svg\.js\?v=\d+$/)
    times++
    // Each load fails at once and asks for the next. Attempts are counted per address without its
    // query, so the new `v` doesn't restart the count.
    reload(address, load)
  }
  reload('/svg/a.svg.js?v=1', load)
  // Attempt n waits n seconds. Nine attempts take 1 + 2 + … + 9 = 45 seconds, and the tenth is due
  // at 55 seconds, one millisecond later than this.
  await vi.advanceTimersByTimeAsync(54999)
  expect(times).toBe(9)
  await vi.advanceTimersByTimeAsync(60000)
  expect(times).toBe(10)
})
