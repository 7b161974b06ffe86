/*
 * Tests the timing of play and pause commands with fake timers and a player whose `play` succeeds,
 * fails or stays pending. Commands take effect only after the debounce time, so the tests advance
 * the clock before they check the calls.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { shallowRef } from 'vue'
import { createPlayRequests } from './playRequests'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function setUp(play = () => Promise.resolve()) {
  const element = { play: vi.fn(play), pause: vi.fn() }
  const player = shallowRef<typeof element | undefined>(element)
  const announce = vi.fn()
  return { element, player, announce, requests: createPlayRequests({ player, announce }) }
}

test('only the last of several quick taps takes effect', async () => {
  const { element, announce, requests } = setUp()
  for (const play of [true, false, true]) requests.playOrPause(play)
  await vi.advanceTimersByTimeAsync(1000)
  expect(element.play).toHaveBeenCalledTimes(1)
  expect(announce.mock.calls).toEqual([['play']])
})

// The first try plus 21 retries make 22. With 20 ms before the first and 70 ms before each retry,
// the last one runs after about 1490 ms, well within the 60 seconds.
test('a start that always fails is tried 22 times', async () => {
  const { element, requests } = setUp(() => Promise.reject(new Error('not allowed')))
  requests.playOrPause(true)
  await vi.advanceTimersByTimeAsync(60000)
  expect(element.play).toHaveBeenCalledTimes(22)
  expect(requests.isPlaying.value).toBe(false)
})

// "before": the pause comes while `play` is pending, so its refusal is ignored. "after": the retry
// is already scheduled, and the pause 10 ms later makes it do nothing when its 70 ms are over.
test.each(['before', 'after'])('a pause %s the refusal ends the retries', async (time) => {
  let refuse = () => {}
  const { element, requests } = setUp(
    () =>
      new Promise((_, reject) => {
        refuse = () => reject(new Error('interrupted'))
      }),
  )
  requests.playOrPause(true)
  await vi.advanceTimersByTimeAsync(20)
  if (time === 'before') requests.onPause()
  refuse()
  await vi.advanceTimersByTimeAsync(10)
  requests.onPause()
  await vi.advanceTimersByTimeAsync(60000)
  expect(element.play).toHaveBeenCalledTimes(1)
})

test('a play command given before the player is loaded waits without polling', async () => {
  const { element, player, requests } = setUp()
  player.value = undefined
  requests.playOrPause(true)
  await vi.advanceTimersByTimeAsync(20)
  // The command is kept as a callback, not a timer, and runs at once when the player is loaded.
  expect(vi.getTimerCount()).toBe(0)
  player.value = element
  requests.onPlayerLoaded()
  expect(element.play).toHaveBeenCalledTimes(1)
})
