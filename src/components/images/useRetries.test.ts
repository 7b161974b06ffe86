import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { eventBus } from '../../core/state/events'
import { useRetries } from './useRetries'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

let shown = 0

/** A picture that never comes, unless `line.isUp`. */
function showPicture(line: { isUp: boolean }, src = `${++shown}`) {
  const load = vi.fn(() => (line.isUp ? retries.onLoaded(src) : retries.onFailed()))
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

test('while nothing loads, one lost picture goes on until it finds the line for all', () => {
  const line = { isUp: false }
  const cached = { isUp: true }
  const seen = showPicture(cached, 'seen')
  // The phone may have forgotten it since.
  const [first, second] = [showPicture(line, 'seen'), showPicture(line)]
  // Comes without a line.
  const again = showPicture(cached, 'seen')
  touch(9)
  expect(first.load).toHaveBeenCalledTimes(10)
  expect(second.load).toHaveBeenCalledTimes(5)
  line.isUp = true
  vi.advanceTimersByTime(2000)
  expect(first.load).toHaveBeenCalledTimes(11)
  expect(second.load).toHaveBeenCalledTimes(6)
  for (const picture of [seen, first, second, again]) picture.end()
})

test('a picture that is missing for good does not keep the others from the line', () => {
  const line = { isUp: false }
  const missing = showPicture({ isUp: false })
  const lost = showPicture(line)
  touch(9)
  vi.advanceTimersByTime(3600_000)
  expect(missing.load).toHaveBeenCalledTimes(13)
  line.isUp = true
  touch(1)
  expect(lost.load).toHaveBeenCalledTimes(6)
  missing.end()
  lost.end()
})

test('a picture that fails after it was left does not keep the others from the line', () => {
  const line = { isUp: true }
  const left = showPicture(line)
  left.end()
  line.isUp = false
  left.load()
  const lost = showPicture(line)
  touch(9)
  expect(lost.load).toHaveBeenCalledTimes(10)
  lost.end()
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
