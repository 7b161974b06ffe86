/*
 * These tests run appBridge against a fake bridge object on `window`, which parses each message
 * and appends it to `sent`. To answer, a test calls the global function that the message names in
 * `callBack`, just as the app would. `sent` is emptied before each test and the timers are fake,
 * so a wait of minutes passes at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appBridge } from './appBridge'
import { parseAppValue, type StreamedAnswer } from './caller'

interface Sent {
  type: 3
  doSomeType: number
  callBack?: string
  [field: string]: unknown
}
type Answers = Record<string, ((text: string | null) => void) | undefined>

const page = window as unknown as Answers & {
  QzJsCallApp?: { doSomeOpenInQzApp: (text: string) => void }
  oc_QzJsCallApp?: (text: string) => void
}
let sent: Sent[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  sent = []
  page.QzJsCallApp = { doSomeOpenInQzApp: (text) => sent.push(JSON.parse(text)) }
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Answers the latest message. The `?.` matters: once a callback is removed, a further reply does
 * nothing, which the tests for late responses rely on.
 */
const reply = (text: string) => page[sent[sent.length - 1].callBack!]?.(text)

test.each([
  [
    () => appBridge.openWebview('https://a.example/'),
    { doSomeType: 4, isPcRouter: true, templateType: '', callback: true },
  ],
  [() => appBridge.hideAppNav(), { doSomeType: 6, boole_value: false, securityZone: false }],
  [
    () => appBridge.showAppNav({ title: '帖子' }),
    { doSomeType: 6, boole_value: true, title: '帖子', leftIcon: '>' },
  ],
  [() => appBridge.closeWebview(), { doSomeType: 7, int_value: 1 }],
  [() => appBridge.noCopy(true), { doSomeType: 12, boole_value: 1 }],
  [() => appBridge.noCopy('0'), { doSomeType: 12, boole_value: 0 }],
  [() => appBridge.openReply({}, 1), { doSomeType: 30 }],
  [() => appBridge.openReply({}, true), { doSomeType: 31 }],
  [
    () => appBridge.setStorage({ key: 'a', data: [1] }),
    { doSomeType: 40, int_value: 1, data: { key: 'a', value: [1] } },
  ],
  [() => appBridge.removeStorage('a'), { doSomeType: 40, int_value: 3, data: { key: 'a' } }],
  [() => appBridge.removeStorage(''), { doSomeType: 40, int_value: 4 }],
  [() => appBridge.saveError.error('{"a":1}'), { doSomeType: 50, data: '{"a":1}' }],
  [
    () => appBridge.openPage({ page: 'space', params: { maskId: '7' } }),
    { doSomeType: 57, sync: true },
  ],
  [
    () => appBridge.toast({ message: '好' }),
    { doSomeType: 61, data: { message: '好', time: 1500, delay: 0 } },
  ],
])('%s sends %o', (call, message) => {
  call()
  // Extra fields in the message are ignored, but the array must have the same length, so the call
  // has to send exactly one message.
  expect(sent).toMatchObject([{ type: 3, ...message }])
})

// Quotes are stripped before the lookup of empty values: `"null"` in quotes gives null, not the
// text that `JSON.parse` would return. Text that isn't JSON comes back unchanged, and so does a
// value that isn't a string.
test.each([
  ['""', ''],
  ['null', null],
  ['"null"', null],
  ["'undefined'", undefined],
  ['{"a":"1"}', { a: '1' }],
  ['{abc', '{abc'],
  [7, 7],
])('the response %s is parsed as %o', (answer, value) => {
  expect(parseAppValue(answer)).toEqual(value)
})

test('responses reach their callers in any order, and each callback is removed after its use', async () => {
  const first = appBridge.getStorage('a')
  const second = appBridge.getStorage('b')
  const [one, two] = sent.map(({ callBack }) => callBack!)
  // The second request is answered first. The callback's name, not the order of arrival, ties a
  // response to its promise.
  page[two]?.('"B"')
  page[one]?.('"A"')
  expect(await Promise.all([first, second])).toEqual(['A', 'B'])
  expect([page[one], page[two]]).toEqual([undefined, undefined])
})

test.each([
  { header: {}, wait: 150000 },
  { header: { timeout: 300000 }, wait: 300000 },
])('a request without a response resolves to null after $wait ms', async ({ header, wait }) => {
  const done = vi.fn()
  appBridge.qzFetch({ method: 'get', url: '/a', header }).then(done)
  // One millisecond before the limit nothing may have happened. The async variant also runs
  // promise callbacks, so `done` would have been called by now if the promise had resolved.
  await vi.advanceTimersByTimeAsync(wait - 1)
  expect(done).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(done).toHaveBeenCalledWith(null)
  // The timeout has already removed the callback, so a response that arrives afterwards finds no
  // function to call.
  expect(() => reply('{"status":"0"}')).not.toThrow()
})

test('a download reports its progress until the caller ends it', async () => {
  const reports: unknown[] = []
  const processFn = ({ data, clear }: StreamedAnswer) => {
    reports.push(data)
    if ((data as { downloadUrl?: string }).downloadUrl) clear()
  }
  // With `processFn`, the promise resolves to true as soon as the message is sent, before any
  // report arrives.
  expect(await appBridge.downloadFile({ name: 'a.pdf', processFn })).toBe(true)
  expect(sent[0].data).toEqual({ name: 'a.pdf' })
  // The second text makes `processFn` call `clear`, so the third one is dropped and two reports
  // remain.
  for (const text of ['{"loaded":5}', '{"downloadUrl":"/a.pdf"}', '{"loaded":9}']) reply(text)
  expect(reports).toEqual([{ loaded: 5 }, { downloadUrl: '/a.pdf' }])
})

test('if the page has two bridge objects, a message goes through one only', () => {
  const older = vi.fn()
  page.oc_QzJsCallApp = older
  appBridge.login()
  expect(older).not.toHaveBeenCalled()
  page.QzJsCallApp = undefined
  appBridge.login()
  expect(older).toHaveBeenCalledWith('{"type":3,"doSomeType":10}')
  // `beforeEach` replaces just `QzJsCallApp`, so this property has to be reset here or it would
  // stay for later tests.
  page.oc_QzJsCallApp = undefined
})
