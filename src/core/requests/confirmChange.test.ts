import { expect, test, vi } from 'vitest'

const MINUTE = 60_000

test.each([
  { phone: 'right', ahead: 0 },
  { phone: 'ten minutes fast', ahead: 10 * MINUTE },
  { phone: 'half an hour slow', ahead: -30 * MINUTE },
])('a phone whose clock is $phone recognises only new items', async ({ ahead }) => {
  vi.resetModules()
  const { isCreatedSince } = await import('./confirmChange')
  const { noteServiceTime } = await import('../state/serviceClock')
  const now = Date.UTC(2027, 2, 5, 12)
  vi.useFakeTimers({ now: now + ahead })
  noteServiceTime(new Date(now).toUTCString())
  // A cached response has an old date.
  noteServiceTime(new Date(now - 60 * MINUTE).toUTCString())
  const sentAt = Date.now()
  await vi.advanceTimersByTimeAsync(5 * MINUTE)
  expect([now + 1000, now - 5 * MINUTE].map((time) => isCreatedSince(sentAt, time))).toEqual([
    true,
    false,
  ])
  vi.useRealTimers()
})
