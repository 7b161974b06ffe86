/*
 * Checks when the action of a tap runs: at once for a known user, otherwise after the record has
 * arrived or failed to load. Responses are fed in with `applyUserInfo`, while the mocked
 * `getUserInfo` answers only the request that a later tap sends itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { hasLoaded, isGuest, isKnownGuest, isRefused } from '../state/session'
import { applyUserInfo, userAllInfo } from './user'
import { whenUserKnown } from './whenUserKnown'

/**
 * The static import of `./user` runs the mock's factory before the rest of this module, so the
 * function has to be hoisted with it.
 */
const getUserInfo = vi.hoisted(() => vi.fn())
vi.mock('../api/userApi', () => ({ userApi: { getUserInfo } }))

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue()
  // The modules are loaded once for all these tests, so the shared refs are reset by hand.
  userAllInfo.value = {}
  isGuest.value = 1
  hasLoaded.value = false
  isKnownGuest.value = false
  isRefused.value = false
})

const user = { status: '0', data: { userId: '1' } }
const guest = { status: '55000' }
const failure = { status: '' }
const refused = { status: '47001' }

test.each([
  { name: 'an early tap waits for the response', first: user, sent: 0, isTurnedAway: false },
  {
    name: 'a failed request is retried',
    first: failure,
    retry: user,
    sent: 1,
    isTurnedAway: false,
  },
  { name: 'a guest is recognised by the response', first: guest, sent: 0, isTurnedAway: true },
  { name: 'a refused request is not retried', first: refused, sent: 0, isTurnedAway: false },
  {
    name: 'after two failed requests the user does not count as a guest',
    first: failure,
    retry: failure,
    sent: 1,
    isTurnedAway: false,
  },
])('$name', async ({ first, retry, sent, isTurnedAway }) => {
  getUserInfo.mockReset().mockResolvedValue(retry)
  const turnedAway: boolean[] = []
  const tap = () => whenUserKnown(() => turnedAway.push(isKnownGuest.value))
  const early = tap()
  expect(turnedAway).toEqual([])
  applyUserInfo(first as Parameters<typeof applyUserInfo>[0])
  await early
  // After a failed first response `hasLoaded` is true but the user is still unknown, so this
  // second tap sends the one retry.
  await tap()
  expect(turnedAway[1]).toBe(isTurnedAway)
  expect(getUserInfo).toHaveBeenCalledTimes(sent)
})

test('a tap of a known user takes effect at once, so that the keyboard can open', () => {
  applyUserInfo(user as Parameters<typeof applyUserInfo>[0])
  const act = vi.fn()
  whenUserKnown(act)
  // There is no `await` before this check, so it fails if `act` runs even a microtask later.
  expect(act).toHaveBeenCalled()
})

test('a tap has no effect on a page that the user has opened meanwhile', async () => {
  const act = vi.fn()
  const tap = whenUserKnown(act)
  window.location.hash = '#/next'
  applyUserInfo(user as Parameters<typeof applyUserInfo>[0])
  await tap
  expect(act).not.toHaveBeenCalled()
})
