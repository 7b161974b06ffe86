/*
 * Feeds responses of the user service to the user module, either straight through `applyUserInfo`
 * or through a mocked `getUserInfo`, and checks the guest flags, the visibility of content and the
 * number of requests. The module keeps its state in top-level variables, so a fresh copy is
 * imported before each test and reached through `user`. Time is faked, which lets the tests of
 * refreshing and retrying pass minutes without waiting.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { Mask, UserInfo } from '../records'

let user: typeof import('./user')
const getUserInfo = vi.fn()
vi.mock('../api/userApi', () => ({ userApi: { getUserInfo: () => getUserInfo() } }))

// The first import has to transform the whole module graph and may take long, so it happens here
// with a limit of 60 s instead of in the first `beforeEach`.
beforeAll(() => import('./user'), 60000)
beforeEach(async () => {
  vi.resetModules()
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  getUserInfo.mockReset().mockResolvedValue({ status: '55000' })
  user = await import('./user')
})
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
})

const info = (data: object) => ({ status: '0', message: '', data: data as UserInfo })

test.each([
  { name: 'an id', answer: info({ userId: '1' }), isGuest: false },
  { name: 'a mask', answer: info({ currentMask: { maskId: '7' } }), isGuest: false },
  { name: 'an inner record', answer: info({ userInfo: { maskId: '7' } }), isGuest: false },
  {
    name: 'an inner record without ids',
    answer: info({ userId: '1', userInfo: { userId: null, maskId: null } }),
    isGuest: false,
  },
  { name: 'no ids', answer: info({}), isGuest: true },
  { name: 'an error', answer: { status: '55000' }, isGuest: true },
  { name: 'no content', answer: undefined, isGuest: true },
])('after a response with $name, isGuest is $isGuest', ({ answer, isGuest }) => {
  // Before a response has been applied, `isGuest` holds 1, not `true`, so the initial state can be
  // told from a real answer.
  expect(user.permission.value.isGuest).toBe(1)
  // In the case with null ids, the nulls have to be dropped before `userInfo` is spread over the
  // record, or they would replace the `userId` '1' and make the user a guest.
  user.applyUserInfo(answer)
  expect([user.userStore.isGuest, user.userStore.hasLoaded]).toEqual([isGuest, true])
})

test('the current mask (the name to write under) can be part of the user record itself', () => {
  user.applyUserInfo(info({ userId: '1', userInfo: { maskId: '7', maskType: 2 } }))
  expect(user.currentMask.value).toMatchObject({ maskId: '7' })
  expect(user.userStore.isTrue).toBe(true)
})

test('status 55601 keeps the user record but hides content', () => {
  user.applyUserInfo(info({ userId: '1' }))
  user.applyUserInfo({ status: '55601' })
  expect([user.isGuest.value, user.showAllContent.value]).toEqual([false, false])
})

test.each([
  { refreshLoginTime: 120, requests: 0 },
  { refreshLoginTime: 121, requests: 2 },
  { refreshLoginTime: 30 * 24 * 3600, requests: 0 },
])(
  'with a refresh time of $refreshLoginTime s the user record is requested $requests times in 250 s',
  async ({ refreshLoginTime, requests }) => {
    // The first request has failed. The refresh must start after the next response all the same.
    user.applyUserInfo(undefined)
    // 121 s is above the limit of 120, so the interval fires at 121 s and 242 s. 30 days are
    // 2,592,000,000 ms, more than a timer can hold, so the delay is capped and still doesn't end
    // within 250 s.
    user.applyUserInfo(info({ userId: '1', refreshLoginTime }))
    await vi.advanceTimersByTimeAsync(250000)
    expect(getUserInfo).toHaveBeenCalledTimes(requests)
  },
)

test.each([
  { status: '47001', requests: 1 },
  { status: '47004', requests: 2 },
  { status: '50012', requests: 2 },
  { status: '500', requests: 2 },
])('after "$status" the user record is requested $requests times', async ({ status, requests }) => {
  // 47001 marks the user as refused, which ends the retries after one request.
  getUserInfo.mockResolvedValue({ status })
  user.identifyUser()
  await vi.advanceTimersByTimeAsync(2000)
  expect(getUserInfo).toHaveBeenCalledTimes(requests)
})

test.each([
  { name: 'has signed in', answer: info({ userId: '1' }), isKnownGuest: false, isGuest: false },
  { name: 'has not signed in', answer: { status: '55000' }, isKnownGuest: true, isGuest: true },
  { name: 'gets no response', answer: { status: '500' }, isKnownGuest: true, isGuest: true },
])('isGuest is $isGuest if a guest $name', async ({ answer, isKnownGuest, isGuest }) => {
  user.applyUserInfo({ status: '55000' })
  getUserInfo.mockResolvedValue(answer)
  // The first call sets `lastCheck` before it awaits anything, so the second one falls within the
  // pause of 3 s and sends nothing.
  await Promise.all([user.checkSignIn(), user.checkSignIn()])
  expect([user.isKnownGuest.value, user.isGuest.value]).toEqual([isKnownGuest, isGuest])
  expect(getUserInfo).toHaveBeenCalledTimes(1)
})

test('masks (names to write under) are sorted by type, and unknown types are removed', () => {
  const masks = ['NICKNAME', 'REALNAME', 'OTHER', 'ORGANIZATION'].map(
    (maskType) => ({ maskType }) as Mask,
  )
  const kinds = user.sortMaskList(masks).map(({ maskType }) => maskType)
  expect(kinds).toEqual(['REALNAME', 'ORGANIZATION', 'NICKNAME'])
})
