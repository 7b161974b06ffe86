/*
 * Runs GET, POST and DELETE requests through the real request code with only the global `fetch`
 * replaced. A test passes `answerWith` a reply function; the stub notes the request in `sent`,
 * then gives back what the reply returns or throws. Tests can therefore check what the caller
 * receives as well as how often, and in what form, a request went out. `sent` is shared by the
 * tests and emptied before each one, and the stub is removed afterwards.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { deleteRequest, getRequest, postRequest } from './index'

type Reply = (url: string, init: RequestInit) => Response | Promise<Response>
const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status })

const sent: { url: string; init: RequestInit & { headers: Headers } }[] = []
const answerWith = (reply: Reply) =>
  vi.stubGlobal('fetch', async (url: string, init: RequestInit & { headers: Headers }) => {
    // Noted before the reply runs, so attempts that fail or time out count as sent too.
    sent.push({ url, init })
    return reply(url, init)
  })
/**
 * Compares the whole URL, including a query.
 */
const sentTo = (url: string) => sent.filter((request) => request.url === url)

beforeEach(() => {
  sent.length = 0
  vi.spyOn(console, 'log').mockReturnValue()
})
afterEach(() => vi.unstubAllGlobals())

/**
 * Settles only when the request code aborts its signal, so a request that passed no signal would
 * fail here at once.
 */
const neverAnswers: Reply = (_, { signal }) =>
  new Promise((_, reject) => signal!.addEventListener('abort', () => reject(signal!.reason)))
const refusal = { status: '47001', message: 'no' }

test.each<{ name: string; reply: Reply; answer: object }>([
  {
    name: 'a successful response',
    reply: () => json({ status: '0', data: 1 }),
    answer: { status: '0', data: 1 },
  },
  { name: 'a number as status', reply: () => json({ status: 0 }), answer: { status: 0 } },
  { name: 'a timeout', reply: neverAnswers, answer: { status: '2300028' } },
  {
    name: 'a broken connection',
    reply: () => Promise.reject(new TypeError()),
    answer: { status: '' },
  },
  { name: 'HTTP 500 with a body', reply: () => json(refusal, 500), answer: refusal },
  {
    name: 'HTTP 500 without a body',
    reply: () => new Response('', { status: 500 }),
    answer: { status: '' },
  },
  { name: 'a page instead of JSON', reply: () => new Response('<p>'), answer: { status: '' } },
  { name: 'JSON without a status', reply: () => json([1]), answer: { status: '', data: [1] } },
  { name: 'null as JSON', reply: () => new Response('null'), answer: { status: '' } },
])('$name gives a response with a status', async ({ reply, answer }) => {
  answerWith(reply)
  // `toMatchObject` compares only the listed fields, so an answer may carry more, such as a
  // message.
  expect(await getRequest({ url: '/qzapi/x', config: { timeout: 20 } })).toMatchObject(answer)
})

// Nulls go at every depth, from arrays too: `[null, { b: null, c: 0 }]` becomes `[{ c: 0 }]`, and
// the 0 stays. Null as the whole data, and nulls inside `mapping`, are kept.
test.each([
  {
    name: 'an empty field',
    data: { a: null, list: [null, { b: null, c: 0 }] },
    result: { list: [{ c: 0 }] },
  },
  { name: 'missing data', data: null, result: null },
  {
    name: 'a placeholder in a notice',
    data: { mapping: { a: null } },
    result: { mapping: { a: null } },
  },
  { name: 'a field with `keepsNulls`', data: { a: null }, keepsNulls: true, result: { a: null } },
])('null for $name reaches the caller as $result', async ({ data, keepsNulls, result }) => {
  answerWith(() => json({ status: '0', data }))
  expect((await getRequest({ url: '/qzapi/x', keepsNulls })).data).toEqual(result)
})

test.each<{ name: string; reply: Reply; status: string }>([
  { name: 'a broken connection', reply: () => Promise.reject(new TypeError()), status: '' },
  { name: 'HTTP 500', reply: () => json({ status: '500' }, 500), status: '500' },
])(
  'after $name a GET request is retried once, then not again until it succeeds',
  async (failure) => {
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    async function countSends(isDown: boolean): Promise<number> {
      answerWith(isDown ? failure.reply : () => json({ status: '0' }))
      sent.length = 0
      // Each case needs its own URL: the first one ends with a failure that was already retried,
      // and under the same URL the next would start with one send instead of two.
      const answer = getRequest({ url: `/qzapi/down${failure.status}` })
      // As long as `REQUEST_DELAY`, so the retry goes out. Awaiting the answer first would hang,
      // since the fake clock would stand still.
      await vi.advanceTimersByTimeAsync(1000)
      expect((await answer).status).toBe(isDown ? failure.status : '0')
      return sent.length
    }
    const counts: number[] = []
    for (const isDown of [true, true, true, false, true]) counts.push(await countSends(isDown))
    // The first failure is sent and retried (2), the next two are sent once each, the success
    // once; it permits a retry again, so the last failure gives 2.
    expect(counts).toEqual([2, 1, 1, 1, 2])
  },
)

test('a request without a path is not sent', async () => {
  answerWith(() => json({ status: '0' }))
  expect(await postRequest({ url: '' })).toEqual({ status: '' })
  expect(sent).toEqual([])
})

test('an expired token is renewed once, and all requests that need it succeed', async () => {
  answerWith(async (url, { headers }) => {
    if (url === '/qzperson/v1/csrf-token') return json({ status: '0', data: { token: 'fresh' } })
    const token = (headers as Headers).get('QZ-XSRF-TOKEN')
    return json({ status: token === 'fresh' ? '0' : '47004' })
  })
  // All three start before any reply arrives, so each is refused with 47004 and they have to share
  // one renewal.
  const answers = await Promise.all(
    ['/qzapi/a', '/qzapi/b', '/qzapi/c'].map((url) => postRequest({ url, data: { url } })),
  )
  expect(answers.map(({ status }) => status)).toEqual(['0', '0', '0'])
  expect(sentTo('/qzperson/v1/csrf-token')).toHaveLength(1)
  // The body goes out twice, unchanged: once with the old token and once with the fresh one.
  expect(sentTo('/qzapi/a').map(({ init }) => init.body)).toEqual(
    Array(2).fill('{"url":"/qzapi/a"}'),
  )
})

test('requests are sent three times if the token stays invalid; newspapers have their own token', async () => {
  answerWith(() => json({ status: '47004' }))
  expect(await getRequest({ url: '/paper/x' })).toMatchObject({ status: '47004' })
  // Three sends with a renewal between them make two renewals. The stub answers these with 47004
  // as well, which doesn't stop the repeats.
  expect(sentTo('/paper/x')).toHaveLength(3)
  expect(sentTo('/paper/services/v1/csrf-token/refresh')).toHaveLength(2)
  const { headers } = sentTo('/paper/x')[0].init
  expect([headers.has('x-csrf-token'), headers.has('QZ-XSRF-TOKEN')]).toEqual([true, false])
})

test('queries are escaped, cookies may contain "=", browsers set the boundary of forms', async () => {
  // biome-ignore lint/suspicious/noDocumentCookie: the only way to set one here
  document.cookie = 'X-XSRF-TOKEN=abc=='
  answerWith(() => json({ status: '0' }))
  // The URL already has a query, so `b` is joined with `&`, its own `&` becomes `%26`, and the
  // undefined `c` is left out.
  await deleteRequest({ url: '/qzapi/x?a=1', params: { b: 'x&y', c: undefined } })
  const headers = { 'Content-Type': 'multipart/form-data' }
  await postRequest({ url: '/qzapi/upload', data: new FormData(), headers })
  expect(sent[0].url).toBe('/qzapi/x?a=1&b=x%26y')
  expect(sent[0].init.headers.get('X-XSRF-TOKEN')).toBe('abc==')
  // `fetch` writes this header itself for a `FormData` body, with the boundary that separates the
  // parts. The caller's value has none, so the service couldn't split the form.
  expect(sent[1].init.headers.has('Content-Type')).toBe(false)
})

// The early request was sent with `postId: 1`. It matches `{ postId: '1', page: '' }`, so number
// and text count as equal and an empty field as absent.
test.each([
  {
    name: 'the same request uses it',
    data: { postId: '1', page: '' },
    early: { status: '0' },
    sentCount: 0,
  },
  {
    name: 'a request for another post does not use it',
    data: { postId: '2' },
    early: { status: '0' },
    sentCount: 1,
  },
  {
    name: 'an expired token makes it unusable',
    data: { postId: '1' },
    early: { status: '47004' },
    sentCount: 1,
  },
  {
    name: 'a failure makes it unusable',
    data: { postId: '1' },
    early: new TypeError(),
    sentCount: 1,
  },
])('a response requested before the program loaded: $name', async ({ data, early, sentCount }) => {
  answerWith(() => json({ status: '0', data: 'asked now' }))
  // A failed early request is a promise that resolves with the error; it doesn't reject.
  Object.assign(window, {
    qzFetchApi: { pre_x: Promise.resolve(early) },
    qzFetchSent: { pre_x: { method: 'post', url: '/qzapi/x', data: { postId: 1 } } },
    pre_x: 5,
    pre_x_fetchover: 9,
  })
  const options = { url: '/qzapi/x', data, preKey: 'pre_x' }
  expect((await postRequest(options)).status).toBe('0')
  // Both responses can have status '0', so the number of sends shows which one was used.
  expect(sent).toHaveLength(sentCount)
  // Later requests go to the service, as the early response is outdated by then.
  await postRequest({ ...options, data: { postId: 1 } })
  if (data.postId === '1') expect(sent).toHaveLength(sentCount + 1)
})
