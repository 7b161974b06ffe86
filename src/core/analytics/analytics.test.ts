/*
 * Checks how page codes are looked up, then runs the page view tracker in a DOM where no script is
 * really downloaded: the tests fire the `load` and `error` events themselves. The tracker keeps
 * its state in module variables and on `window`. The hooks therefore reset the module registry,
 * remove the script element and clear the globals, and the tests import the modules anew after
 * that.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { findPageCode, newspaperPath } from './pageViewCodes'

test.each([
  { path: '/list', id: '713534611705233414', code: 'P5A3DFA1D0180CF' },
  { path: '/list', id: '5', code: 'P18DE6D026B2665' },
  { path: '/user', id: 'privilege', code: undefined },
  { path: '/user', id: '', code: undefined },
  { path: '/newpaper/channel', id: '3', code: undefined },
  { path: newspaperPath('/newpaper/any'), id: '', code: 'P26ABD3368EBC51' },
])('the page code of $path with id "$id" is $code', ({ path, id, code }) => {
  expect(findPageCode(path, id)).toBe(code)
})

const script = () => document.querySelector<HTMLScriptElement>('#oxm_f')
type TrackerWindow = { xqa?: { q: unknown[][] }; qzSettings?: object }

// The first import transforms the whole module graph and may take up to a minute here. The imports
// inside the tests then run within the shorter default timeout.
beforeAll(() => import('./pageViews'), 60000)
beforeEach(() => {
  vi.resetModules()
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  script()?.remove()
  Object.assign(window, { xqa: undefined, qzSettings: undefined })
})

async function startTracker() {
  const { initOxm, reportPageView } = await import('./pageViews')
  // Reported before `initOxm` on purpose: the view has to wait until the script has loaded.
  reportPageView({ path: '/hot' })
  initOxm({ env: 'prod', appKeys: { prod: 'key' } }, '7')
}

test('page views are sent once the tracker has loaded, after a retry if necessary', async () => {
  await startTracker()
  script()!.dispatchEvent(new Event('error'))
  // The failed element must be gone, because a retry gives up while an element with this id
  // exists.
  expect(script()).toBeNull()
  await vi.advanceTimersByTimeAsync(1000)
  script()!.dispatchEvent(new Event('load'))
  // No real tracker replaces the placeholder here, so its queue `q` shows the commands in the
  // order they were sent: the user first, the waiting page view last.
  expect((window as TrackerWindow).xqa!.q).toEqual([
    ['setUserId', '7'],
    ['setLogLevel', null],
    ['trackPageView', 'PAF0FCDB01476A1'],
  ])
})

test('the tracker starts once the user has been identified, even if a first attempt failed', async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  const { applyConfig, applyUserInfo } = await import('../user/user')
  const { startAnalytics } = await import('./index')
  const answer = (data: object) => ({ status: '0', data }) as never
  applyConfig(answer({ oxmConfig: { env: 'prod', appKeys: { prod: 'key' } } }))
  applyUserInfo(undefined)
  startAnalytics()
  expect(script()).toBeNull()
  applyUserInfo(answer({ userId: '1' }))
  // Vue reruns the effect in a microtask, and advancing the fake clock by 0 ms lets it run.
  await vi.advanceTimersByTimeAsync(0)
  expect(script()).not.toBeNull()
})

test('the tracker is not loaded over unencrypted HTTP', async () => {
  ;(window as TrackerWindow).qzSettings = { ANALYTICS_HOST: 'http://analytics.example' }
  await startTracker()
  expect(script()).toBeNull()
})
