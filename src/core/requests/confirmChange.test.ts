/*
 * Checks that `isCreatedSince` judges the age of items by the service's clock, even if the phone's
 * clock is wrong or gets corrected between sending and checking.
 */
import { expect, test, vi } from 'vitest'

const MINUTE = 60_000

test.each([
  { phone: 'right', ahead: 0, later: 0 },
  { phone: 'ten minutes fast', ahead: 10 * MINUTE, later: 10 * MINUTE },
  { phone: 'half an hour slow', ahead: -30 * MINUTE, later: -30 * MINUTE },
  { phone: 'ten minutes fast, then set right,', ahead: 10 * MINUTE, later: 0 },
  { phone: 'half an hour slow, then set right,', ahead: -30 * MINUTE, later: 0 },
])('a phone whose clock is $phone tells new items from old ones', async ({ ahead, later }) => {
  // Makes the imports below load new copies, so that no clock state carries over from the previous
  // case.
  vi.resetModules()
  const { isCreatedSince } = await import('./confirmChange')
  const { updateServiceClock, serviceTime } = await import('../state/serviceClock')
  const now = Date.UTC(2027, 2, 5, 12)
  vi.useFakeTimers({ now: now + ahead })
  updateServiceClock(new Date(now).toUTCString())
  // A cached response has an old date.
  updateServiceClock(new Date(now - 60 * MINUTE).toUTCString())
  const sentAt = serviceTime()
  await vi.advanceTimersByTimeAsync(5 * MINUTE)
  vi.setSystemTime(now + later + 5 * MINUTE)
  // `sentAt` should equal `now`: one second later is new, while five minutes earlier lies outside
  // the tolerance of one minute.
  expect([now + 1000, now - 5 * MINUTE].map((time) => isCreatedSince(sentAt, time))).toEqual([
    true,
    false,
  ])
  vi.useRealTimers()
})
