/*
 * Checks which failed pictures may retry, how often, and what restarts those that have given up.
 * Each picture is a mock that reports success or failure at once, depending on a `network` object
 * that a test can switch, and fake timers replace the waiting. The set of failed pictures is
 * shared by all users of the module, so the tests end their pictures, or these could influence the
 * next test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { eventBus } from '../../core/state/events'
import { useRetries } from './useRetries'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * Gives new pictures a URL of their own, since one that has loaded before counts as cached and
 * would not restart others.
 */
let pictureCount = 0

function showPicture(network: { isUp: boolean }, src = `${++pictureCount}`) {
  // `retries` is assigned below, before the first call of `load`.
  const load = vi.fn(() => (network.isUp ? retries.onLoaded(src) : retries.onFailed()))
  const scope = effectScope()
  const retries = scope.run(() => useRetries(load)) as ReturnType<typeof useRetries>
  load()
  return { load, end: () => scope.stop() }
}

function touch(times: number): void {
  for (let i = 0; i < times; i++) {
    eventBus.emit('globalTouch', {} as TouchEvent)
    vi.advanceTimersByTime(600)
  }
}

test('while no picture loads, the first one keeps retrying, and its success restarts the others', () => {
  const network = { isUp: false }
  const cached = { isUp: true }
  const seen = showPicture(cached, 'seen')
  // `first` has failed, so it isn't cached: its later success proves that the network is back.
  const [first, second] = [showPicture(network, 'seen'), showPicture(network)]
  // This picture loads at once, maybe from the cache: that proves nothing about the network.
  const seenAgain = showPicture(cached, 'seen')
  touch(9)
  expect(first.load).toHaveBeenCalledTimes(10)
  expect(second.load).toHaveBeenCalledTimes(5)
  network.isUp = true
  // No touch is needed: the timer of `first` fires within this time, and its success restarts
  // `second`.
  vi.advanceTimersByTime(2000)
  expect(first.load).toHaveBeenCalledTimes(11)
  expect(second.load).toHaveBeenCalledTimes(6)
  for (const picture of [seen, first, second, seenAgain]) picture.end()
})

test('a picture that is missing on the server does not stop the retries of the others', () => {
  const network = { isUp: false }
  const missing = showPicture({ isUp: false })
  const failed = showPicture(network)
  touch(9)
  vi.advanceTimersByTime(3600_000)
  // The 10 loads during the touches are followed by 3 timed ones. Then `missing` gives up its
  // first place, so the next touch reaches `failed`.
  expect(missing.load).toHaveBeenCalledTimes(13)
  network.isUp = true
  touch(1)
  expect(failed.load).toHaveBeenCalledTimes(6)
  missing.end()
  failed.end()
})

test('a picture that fails after it was unmounted does not stop the retries of the others', () => {
  const network = { isUp: true }
  const removed = showPicture(network)
  removed.end()
  network.isUp = false
  removed.load()
  const failed = showPicture(network)
  touch(9)
  // The full 1 + 9 loads show that `removed` did not take the first place.
  expect(failed.load).toHaveBeenCalledTimes(10)
  failed.end()
})

test('a picture that fails while others load has a limited number of retries', () => {
  const broken = showPicture({ isUp: false })
  // Their success empties the set of failed pictures, so `broken` loses its first place and its
  // retries are limited.
  const others = [1, 2].map(() => showPicture({ isUp: true }))
  touch(9)
  others.push(showPicture({ isUp: true }))
  touch(3)
  expect(broken.load).toHaveBeenCalledTimes(5)
  for (const picture of [broken, ...others]) picture.end()
})

test('a failed picture retries a few times by itself, and again after another one has loaded', () => {
  const network = { isUp: false }
  const failed = showPicture(network)
  vi.advanceTimersByTime(3600_000)
  expect(failed.load).toHaveBeenCalledTimes(4)
  const next = showPicture(network)
  network.isUp = true
  vi.advanceTimersByTime(2000)
  expect(next.load).toHaveBeenCalledTimes(2)
  expect(failed.load).toHaveBeenCalledTimes(5)
  failed.end()
  next.end()
})
