/*
 * Checks the performance plug-ins from the browser's entries to the events that are sent. Stubbed
 * entries are emitted by hand, fake timers pass the waiting times, and the tests read 'perf' or
 * 'exception' events. Entries and globals are mostly stubbed before the client starts, because its
 * plug-ins may look them up at that point.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sentEvents, startClient, stubEntries } from '../testing/startClient'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  localStorage.clear()
  document.body.innerHTML = ''
  // The blank page test assigns this directly to the document, so restoring mocks and globals
  // doesn't remove it.
  delete (document as { elementsFromPoint?: unknown }).elementsFromPoint
})

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const durations = () =>
  sentEvents('perf').map(({ page_code, perf_type, duration }) => [page_code, perf_type, duration])

test('the first page view reports the loading time of the document, later ones that of their slowest file', async () => {
  const emit = stubEntries('resource')
  // From these values, whiteTime is 99.5 - 10 = 89.5, rounded down to 89. The duration of 812 is
  // what the first 'load' event reports.
  const navigation = {
    entryType: 'navigation',
    startTime: 0,
    duration: 812,
    fetchStart: 10,
    responseEnd: 99.5,
  }
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([navigation as never])
  const client = await startClient({ supports: ['perf'] })
  client.xqa('trackPageView', 'P1')
  await wait(1000)
  expect(durations()).toEqual([['P1', 'load', '812']])
  const [first] = sentEvents('perf')
  expect(first.items[0]).toMatchObject({
    performance: { whiteTime: 89, duration: 812 },
    resourceList: [{ name: window.location.href, isPerformance: 1, duration: 812 }],
  })

  client.xqa('trackPageView', 'P2')
  // Start times are relative to this moment, so a negative one means that the file began before
  // the second view.
  const began = performance.now()
  const file = (name: string, startTime: number, duration: number, initiatorType = 'img') => ({
    name,
    startTime: began + startTime,
    duration,
    initiatorType,
  })
  await wait(1000)
  // The expected result is 300: 'old' started too early, 'film' is a video and doesn't count
  // despite its 999, and 'a' is slower than 'b'.
  emit(
    'resource',
    file('old', -5, 900),
    file('a', 5, 300),
    file('b', 9, 200.4),
    file('film', 9, 999, 'video'),
  )
  // A pending request delays the end of the measurement.
  client.state.ajaxs.push('1')
  await wait(7000)
  // Even 7 seconds later there is still just the event of the first view, because the pending
  // request holds back the second.
  expect(durations()).toHaveLength(1)
  client.state.ajaxs.pop()
  await wait(1000)
  expect(durations()[1]).toEqual(['P2', 'xqa', '300'])
})

test('a view reported by the page replaces the automatic one, and gets its list of resources', async () => {
  stubEntries('resource')
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ duration: 5 } as never])
  const client = await startClient({ supports: ['perf'], autoTrack: true })
  await wait(1000)
  // Added while the automatic view is current. It must survive the replacement and be sent with
  // the view that the page reports.
  client.state.resourceList.push({ name: 'kept' })
  client.xqa('trackPageView', 'P1')
  await wait(1000)
  expect(durations()).toEqual([['P1', 'load', '5']])
  expect(JSON.stringify(sentEvents())).toContain('kept')
})

test('loading metrics belong to the first page view, INP to the current one', async () => {
  const emit = stubEntries('paint', 'layout-shift', 'event', 'largest-contentful-paint')
  const client = await startClient({ supports: ['webVitals'], autoTrack: true })
  emit('paint', { name: 'first-contentful-paint', startTime: 120.6 })
  emit('largest-contentful-paint', { startTime: 300 }, { startTime: 450 })
  const shift = (startTime: number, value: number, hadRecentInput = false) => ({
    startTime,
    value,
    hadRecentInput,
  })
  // The shifts at 100 and 900 are 800 ms apart and add up to 0.9. The one at 950 follows an input
  // and is skipped, and the one at 3000 starts a new group of 0.7. The largest sum, 0.9, is sent
  // as '1'.
  emit('layout-shift', shift(100, 0.4), shift(900, 0.5), shift(950, 9, true), shift(3000, 0.7))
  client.xqa('trackPageView', 'P1')
  client.xqa('trackPageView', 'P2')
  // An interactionId of 0 marks an event that belongs to no interaction, so its 900 ms are
  // ignored.
  emit('event', { interactionId: 1, duration: 64 }, { interactionId: 0, duration: 900 })
  // A second, faster interaction doesn't raise the value of 64, so no event is expected for it.
  emit('event', { interactionId: 2, duration: 48 })
  emit('event', { interactionId: 1, duration: 80 })
  // CLS and LCP are held back until the page is hidden, and are still credited to the first view,
  // P1.
  window.dispatchEvent(new Event('pagehide'))
  await wait(600)
  expect(durations()).toEqual([
    ['P1', 'FCP', '121'],
    ['P2', 'INP', '64'],
    ['P2', 'INP', '80'],
    ['P1', 'CLS', '1'],
    ['P1', 'LCP', '450'],
  ])
})

test('a blank page is reported with its duration, unless it was short', async () => {
  const client = await startClient({ supports: ['whiteScreen'] })
  const root = Object.assign(document.createElement('div'), { id: 'app' })
  let top = root
  // The page counts as blank while the topmost element is the root itself, and as filled once
  // another element is on top.
  Object.assign(document, { elementsFromPoint: () => [top] })
  // Idle callbacks become 50 ms timers, so that advancing the fake clock drives the checks.
  vi.stubGlobal('requestIdleCallback', (run: () => void) => window.setTimeout(run, 50))
  vi.stubGlobal('cancelIdleCallback', (id: number) => window.clearTimeout(id))
  const show = async (blankFor: number) => {
    top = root
    client.xqa('trackPageView', 'P1')
    await wait(blankFor)
    top = document.createElement('div')
    // Gives the checks time to notice that the page is filled and to send the event.
    await wait(1000)
    return sentEvents('exception').map(({ items }) => items[0])
  }
  expect(await show(4000)).toEqual([])
  const [white] = await show(8000)
  expect(white).toMatchObject({ type: 'white' })
  // The end is noticed by repeated checks, so the measured duration may differ a little from 8000.
  expect(Math.abs(white.replyDuration - 8000)).toBeLessThan(200)
})

test('only tasks above the limit count as freezes', async () => {
  const emit = stubEntries('longtask')
  await startClient({ supports: ['freeze'] })
  // A task of exactly 1000 ms is not a freeze: the limit itself is excluded.
  emit('longtask', { duration: 1000 }, { duration: 1200 })
  await wait(600)
  const [event, ...more] = sentEvents('exception')
  expect(event.items[0]).toMatchObject({ type: 'freeze', replyDuration: 1200 })
  expect(more).toEqual([])
})
