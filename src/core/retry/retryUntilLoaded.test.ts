/*
 * Checks on a fake clock that frequent touches can't cancel the growing pauses.
 */
import { expect, test, vi } from 'vitest'
import { retryUntilLoaded } from './retryUntilLoaded'

test('a failing load is not retried with each touch of a user who keeps scrolling', async () => {
  vi.useFakeTimers()
  const load = vi.fn().mockRejectedValue(new Error())
  void retryUntilLoaded(load)
  for (let seconds = 0; seconds < 30; seconds++) {
    // Just over the 1000 ms minimum, so in long pauses `pause / 4` decides.
    await vi.advanceTimersByTimeAsync(1001)
    document.dispatchEvent(new Event('touchstart'))
  }
  expect(load.mock.calls.length).toBeLessThan(10)
  vi.useRealTimers()
})
