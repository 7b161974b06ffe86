import { beforeEach, expect, test, vi } from 'vitest'
import { hasLoaded, isGuest, isKnownGuest, isRefused } from '../state/session'
import { applyUserInfo, userAllInfo } from './user'
import { whenUserKnown } from './whenUserKnown'

const getUserInfo = vi.hoisted(() => vi.fn())
vi.mock('../api/userApi', () => ({ userApi: { getUserInfo } }))

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue()
  userAllInfo.value = {}
  isGuest.value = 1
  hasLoaded.value = false
  isKnownGuest.value = false
  isRefused.value = false
})

const user = { status: '0', data: { userId: '1' } }
const guest = { status: '55000' }
const lost = { status: '' }
const refused = { status: '47001' }

test.each([
  { name: 'a tap before the answer waits for it', first: user, asked: 0, isTurnedAway: false },
  {
    name: 'a lost answer is asked for again',
    first: lost,
    again: user,
    asked: 1,
    isTurnedAway: false,
  },
  { name: 'the service makes a guest', first: guest, asked: 0, isTurnedAway: true },
  { name: 'a refusal is not asked for again', first: refused, asked: 0, isTurnedAway: false },
  { name: 'two lost answers make none', first: lost, again: lost, asked: 1, isTurnedAway: false },
])('$name', async ({ first, again, asked, isTurnedAway }) => {
  getUserInfo.mockReset().mockResolvedValue(again)
  const turnedAway: boolean[] = []
  const tap = () => whenUserKnown(() => turnedAway.push(isKnownGuest.value))
  const early = tap()
  expect(turnedAway).toEqual([])
  applyUserInfo(first as Parameters<typeof applyUserInfo>[0])
  await early
  await tap()
  expect(turnedAway[1]).toBe(isTurnedAway)
  expect(getUserInfo).toHaveBeenCalledTimes(asked)
})

test('a tap of somebody known runs at once, so that the keyboard opens', () => {
  applyUserInfo(user as Parameters<typeof applyUserInfo>[0])
  const act = vi.fn()
  whenUserKnown(act)
  expect(act).toHaveBeenCalled()
})
