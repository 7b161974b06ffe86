/*
 * Starts the entry script at different addresses and records what it sends before the main program
 * runs. `open` sets the hash and calls `init`; the stubbed `fetch` collects the requests in `sent`
 * and answers with the URL, so a test can tell whose response it holds. The tests of native apps,
 * failures and unread messages bring stubs of their own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { firstScreenRequests, message } from './firstScreen'
import { init } from './index'
import { parseQuery } from './state'

type Sent = {
  url: string
  options: { method: string; headers: Record<string, string>; body?: string }
}
const sent: Sent[] = []
const answer = (data: unknown) => ({ status: '0', message: 'success', data })

beforeEach(() => {
  sent.length = 0
  vi.stubGlobal('fetch', async (url: string, options: Sent['options']) => {
    sent.push({ url, options })
    return { json: async () => answer({ url }) }
  })
  vi.spyOn(console, 'log').mockImplementation(() => {})
})
afterEach(() => {
  vi.unstubAllGlobals()
  localStorage.clear()
})

const config = { hasConsole: 'false', env: 'prod', versionName: '1', hash: '1' }
const open = (hash: string, name = 'detail') => {
  // The requests depend on the route and query in the address, so the hash has to be set before
  // `init` runs.
  window.location.hash = hash
  init(window, name, config)
}
const urls = () => sent.map(({ url }) => url)

test('the requests for the first screen of a post are sent in order', async () => {
  localStorage.setItem('predetailcommentSortBy', '3')
  open('#/index?uuid=9&commentId=5')
  expect(urls()).toEqual([
    '/qzapi/app/user/v1/posts/9',
    '/qzapi/app/user/v1/post/comment/list/get',
    '/qzperson/app/v1/post/9/share/count',
    '/qzai/app/user/v1/ai/configs',
    '/qzai/app/v1/user/post/summary/9',
    '/qzai/app/v1/user/comment/summary/9',
  ])
  expect(JSON.parse(sent[1].options.body!)).toMatchObject({ commentId: '5', sortBy: '3' })
  const waiting = (window as unknown as { qzFetchApi: Record<string, unknown> }).qzFetchApi
  expect(await waiting.pre_detail_topic).toEqual(answer({ url: '/qzapi/app/user/v1/posts/9' }))
})

test.each([
  { hash: '#/hot', count: 1 },
  { hash: '#hot', count: 1 },
  { hash: '#/list?id=5', count: 2 },
  { hash: '#/list?name=5', count: 0 },
  { hash: '#/newpaper/channel?pageType=3', count: 0 },
  { hash: '#/videoList/video/short', count: 1 },
  { hash: '#/user?module=collect', count: 1 },
  { hash: '#/user?module=constructor', count: 0 },
  { hash: '#/index?uuid=..', count: 2 },
  { hash: '#/index?uuid=9&view=1', count: 3 },
])('$hash sends $count requests', ({ hash, count }) => {
  // '#hot' works like '#/hot', and 'constructor' is no module although plain objects inherit that
  // name. With the uuid '..', only the two requests without the id in their path remain of the six
  // that a post sends. `view` stops the builder after the third.
  open(hash, 'index')
  expect(sent).toHaveLength(count)
})

test('an id in the URL cannot change the path of a request', () => {
  open('#/index?uuid=1%2F..%2F..%2Fusers')
  // `uuid` is decoded to 1/../../users, so its slashes have to be encoded again to stay within one
  // path segment.
  expect(urls()[0]).toBe('/qzapi/app/user/v1/posts/1%2F..%2F..%2Fusers')
})

test.each([
  { hash: '#/hot', name: 'index', path: '/vaprel/pgat/ProxyForText/qzapi/' },
  { hash: '#/hot?env=beta&isGuest=1', name: 'index', path: '/FreeProxyForText/qzapi_beta/' },
  { hash: '#/hot?env=beta&isGuest=1', name: 'qelvorPeople', path: '/ProxyForText/qzapi_en_beta/' },
  { hash: '#/hot?env=..%2Fx', name: 'index', path: '/ProxyForText/qzapi/' },
])(
  'in a native app, the package $name at $hash sends its requests to $path',
  async ({ hash, name, path }) => {
    const urlsSent: string[] = []
    vi.stubGlobal('ZQ', { openWebview() {}, fetch: async (url: string) => urlsSent.push(url) })
    open(hash, name)
    // The path depends on the package name and on `env` and `isGuest` in the query. The `env`
    // value '../x' leaves no trace in it.
    expect(urlsSent[0]).toContain(path)
  },
)

test('a failed request is removed, so that the main program sends it again', async () => {
  vi.stubGlobal('fetch', async () => {
    throw new Error('offline')
  })
  open('#/hot', 'index')
  const win = window as unknown as Record<string, unknown>
  const waiting = win.qzFetchApi as Record<string, unknown>
  // The stored promise resolves even though `fetch` throws, and by then both places hold null.
  await waiting['pre_index_hot_list-click']
  expect(waiting['pre_index_hot_list-click']).toBeNull()
  expect(win['pre_index_hot_list-click']).toBeNull()
})

test.each([
  { counts: { systemMessageCount: 4, subscriptionMessageCount: 2 }, first: 'system/unread' },
  { counts: { interactiveMessageCount: 1, systemMessageCount: 4 }, first: 'interactive/unread' },
  { counts: { subscriptionMessageCount: '2' }, first: 'subscription/unread' },
  { counts: {}, first: 'interactive/read' },
])('with the unread counts $counts, the first request is $first', async ({ counts, first }) => {
  const urlsSent: string[] = []
  const send = async ({ url }: { url: string }) => {
    urlsSent.push(url)
    return answer({ messageIds: ['7'] })
  }
  await message(Promise.resolve(answer(counts)), send)
  expect(urlsSent[0]).toContain(first)
  // Unread messages take two requests, one for the ids and one for the messages. Read ones take a
  // single request.
  expect(urlsSent).toHaveLength(first.includes('unread') ? 2 : 1)
})

test('the query ends at a second question mark', () => {
  // The second `id` wins, '+' becomes a space, '%21' is decoded and '?x=1' is cut off.
  window.location.hash = '#/index?id=1&id=2&name=a+b%21?x=1'
  expect(parseQuery()).toEqual({ id: '2', name: 'a b!' })
  // The path contains '/index' but neither '#/index' nor '#index', so no route matches.
  expect([...firstScreenRequests('/h5/index/new.html', {}, async () => {})]).toEqual([])
})
