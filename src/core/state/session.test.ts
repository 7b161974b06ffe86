/*
 * Checks that a callback waits while the user is unknown, runs once after both refs change and a
 * tick passes, and later runs at once.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { hasLoaded, isGuest, whenUserKnown } from './session'

test('a tap before the user information is judged by it, once', async () => {
  const judged: unknown[] = []
  whenUserKnown(() => judged.push(isGuest.value))
  expect(judged).toEqual([])
  isGuest.value = false
  hasLoaded.value = true
  await nextTick()
  expect(judged).toEqual([false])
  whenUserKnown(() => judged.push('at once'))
  expect(judged).toEqual([false, 'at once'])
})
