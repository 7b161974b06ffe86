/*
 * Checks when page views are sent and which one wins if the page reports a view itself. Each test
 * starts a client, changes the URL through the history API and reads the sent 'pv' events after
 * advancing fake timers. The tests share the window's history and storage, so the setup resets
 * both.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sentEvents, startClient } from '../testing/startClient'

beforeEach(async () => {
  vi.useFakeTimers()
  // The previous test's client may store an event for the new URL: clear the storage after that.
  window.history.replaceState(null, '', '/start')
  // Lets timers that are already due run, so that their writes happen before the storage is
  // cleared.
  await vi.advanceTimersByTimeAsync(0)
  localStorage.clear()
})
afterEach(() => {
  vi.useRealTimers()
})

const later = () => vi.advanceTimersByTimeAsync(600)
const views = () => sentEvents('pv').map(({ url, page_code }) => [url, page_code])
const at = (path: string) => window.location.origin + path
const open = (path: string) => window.history.pushState(null, '', path)

test('a page view that the page reports is sent at once, with all its options', async () => {
  const client = await startClient()
  open('/next')
  // The named options end up in fields of the event, and the whole object, including the unknown
  // 'more', is expected in the first item.
  const options = { customTitle: '标题', appId: 'other', sub_page: 'tab', more: 1 }
  client.xqa('trackPageView', 'P1', options)
  await later()
  const [event] = sentEvents('pv')
  expect(event).toMatchObject({
    page_code: 'P1',
    page: '标题',
    aid: 'other',
    url: at('/next'),
    refr: at('/start'),
  })
  expect(event.items).toMatchObject([options, { pageViewId: event.eid, pageCode: 'P1' }])
})

test('an automatic page view is sent when the next URL appears', async () => {
  await startClient({ autoTrack: true })
  open('/a')
  // Replacing the URL with the same one must not count as another page view.
  window.history.replaceState(null, '', '/a')
  await later()
  // The view of /start goes out once /a appears. The view of /a is still held back until /b does.
  expect(views()).toEqual([[at('/start'), undefined]])
  open('/b')
  await later()
  expect(views()).toEqual([
    [at('/start'), undefined],
    [at('/a'), undefined],
  ])
})

test('a page view that the page reports replaces the automatic one', async () => {
  const client = await startClient({ autoTrack: true })
  const { state } = client
  const [noticed] = state.pvDataList
  state.resourceList.push({ pageViewId: noticed.pageViewId }, { pageViewId: 'other' })
  client.xqa('trackPageView', 'P1')
  await later()
  open('/b')
  await later()
  // Leaving for /b must not bring back the automatic view of /start, so one event remains.
  expect(views()).toEqual([[at('/start'), 'P1']])
  expect(noticed.drop).toBe(true)
})
