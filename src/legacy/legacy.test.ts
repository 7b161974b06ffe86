/*
 * Covers the parts that connect the page to the older app: the version check for requests, links
 * to older pages and native ones, reuse of prefetched responses and the network status. The user
 * agent and the app's bridge are mocked, so that no real app is needed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { networkAvailable } from '../core/state/network'
import { appBridge } from './bridge/appBridge'
import { initNetworkStatus } from './network'
import { findPrefetched, takePrefetched } from './prefetched'
import { goTo, toOlderPage } from './standIns/goTo'
import { isOldApp } from './standIns/sendRequest'

afterEach(() => {
  vi.restoreAllMocks()
})

// The limit depends on the platform: 8000000 is too old on Android, while 2000000 is new enough on
// OpenCorvel. An agent without a version doesn't count as old.
test.each([
  ['Android ZeforaApp', false],
  ['Android ZeforaApp Version:8000000', true],
  ['Android ZeforaApp Version:9000001', false],
  ['OpenCorvel Phone ZeforaApp Version:900000', true],
  ['OpenCorvel Phone ZeforaApp Version:2000000', false],
])('the app "%s" is too old to send requests: %s', (agent, isOld) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent)
  expect(isOldApp()).toBe(isOld)
})

// Only some routes of a package move to the older page: `/user` does, `/privacy` stays. The last
// case even changes package and route, while its query is kept.
test.each([
  ['/h5/detail/new.html#/floor?commentId=1', '/h5/detail/#/floor?commentId=1'],
  ['/h5/space/new.html#/user?module=post', '/h5/space/#/user?module=post'],
  ['/h5/space/new.html#/privacy', '/h5/space/new.html#/privacy'],
  ['/h5/index/new.html#/group?id=1', '/h5/index/new.html#/group?id=1'],
  ['/h5/index/new.html#/storebox?boxid=1', '/h5/detail/#/list?boxid=1'],
])('in the older app, a link to %s opens %s', (address, opened) => {
  expect(toOlderPage(`https://a.example${address}`)).toBe(`https://a.example${opened}`)
})

test('user profiles and search open native pages, other links open only if http(s)', () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android ZeforaApp')
  const openPage = vi.spyOn(appBridge, 'openPage').mockReturnValue()
  const openWebview = vi.spyOn(appBridge, 'openWebview').mockResolvedValue(true)
  // The empty `tab` must not reach the native page, so only `maskId` is expected in the first
  // call.
  goTo('https://a.example/h5/space/new.html#/mask?maskId=7&tab=')
  goTo('https://a.example/h5/space/new.html#/mask?maskId=7&tab=messageBoard&commentId=3')
  goTo('https://a.example/h5/index/new.html#/globalsearch?type=post&keyword=tea')
  // Leaves no trace in either list of calls below, which shows that the address was dropped.
  goTo('javascript:alert(1)')
  // The template id is expected as the third argument of `openWebview`.
  goTo('https://b.example/', 'push', { templateId: 10 })
  expect(openPage.mock.calls).toEqual([
    [{ page: 'space', params: { maskId: '7' } }],
    [{ page: 'space', params: { maskId: '7', tab: 'messageBoard', commentId: '3' } }],
    [{ page: 'search', params: { name: 'post', keyword: 'tea' } }],
  ])
  expect(openWebview.mock.calls).toEqual([['https://b.example/', true, 10]])
})

test('a prefetched response is used once, and only for an equal request', async () => {
  // The early request has its parameters in `params`, whereas the later ones have them in the URL.
  // `limit=20` still counts as equal, since the empty `last` is disregarded; `limit=30` doesn't.
  Object.assign(window, {
    preRes: { list: Promise.resolve('early') },
    preSent: { list: { method: 'get', url: '/a', params: { limit: 20, last: '' }, data: {} } },
  })
  expect(findPrefetched({ method: 'get', url: '/a?limit=30' })).toBeUndefined()
  expect(findPrefetched({ method: 'get', url: '/a?limit=20' })).toBe('list')
  const fetch = async () => 'own'
  // The array's items are evaluated in order: the first call uses up the early response, so the
  // second has to fetch its own.
  expect([await takePrefetched('list', fetch), await takePrefetched('list', fetch)]).toEqual([
    'early',
    'own',
  ])
  expect(findPrefetched({ method: 'get', url: '/a?limit=20' })).toBeUndefined()
})

test('outside the app, the browser reports whether the phone is online', () => {
  // A connected status from the app, which must not win over the browser's 'offline' below.
  vi.spyOn(appBridge, 'appNetWorkStatus').mockResolvedValue({ status: 'wifi' })
  // Needs no `await`: outside the app, the function does its work before its first pause.
  initNetworkStatus()
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  window.dispatchEvent(new Event('offline'))
  expect(networkAvailable.value).toBe(false)
  online.mockReturnValue(true)
  window.dispatchEvent(new Event('online'))
  expect(networkAvailable.value).toBe(true)
})
