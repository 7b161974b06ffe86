import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { eventBus } from '../../core/state/events'
import { useRetries } from './useRetries'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A picture that never comes, unless `line.isUp`. */
function showPicture(line: { isUp: boolean }) {
  const load = vi.fn(() => (line.isUp ? retries.onLoaded() : retries.onFailed()))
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

test('a lost picture is given up after four tries, until another one loads', () => {
  const line = { isUp: false }
  const lost = showPicture(line)
  touch(9)
  expect(lost.load).toHaveBeenCalledTimes(5)
  line.isUp = true
  const next = showPicture(line)
  expect(lost.load).toHaveBeenCalledTimes(6)
  touch(3)
  expect(lost.load).toHaveBeenCalledTimes(6)
  lost.end()
  next.end()
})

test('a picture that fails while others load stays given up', () => {
  const broken = showPicture({ isUp: false })
  const others = [1, 2].map(() => showPicture({ isUp: true }))
  touch(9)
  others.push(showPicture({ isUp: true }))
  touch(3)
  expect(broken.load).toHaveBeenCalledTimes(5)
  for (const picture of [broken, ...others]) picture.end()
})

test('a lost picture comes by itself, and one that never comes is not asked for without end', () => {
  const line = { isUp: false }
  const lost = showPicture(line)
  vi.advanceTimersByTime(3600_000)
  expect(lost.load).toHaveBeenCalledTimes(4)
  const next = showPicture(line)
  line.isUp = true
  vi.advanceTimersByTime(2000)
  expect(next.load).toHaveBeenCalledTimes(2)
  // The line is back, so the first one is worth another try.
  expect(lost.load).toHaveBeenCalledTimes(5)
  lost.end()
  next.end()
})
