/*
 * Checks that what `save` returns when a page is left comes back when the page is opened again. An
 * effect scope plays the page: `useReturnState` reads the stored state as the scope runs, and
 * stores a new one as the scope stops. The pages share one name and one session storage, which is
 * emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { watchReturns } from '../core/state/returning'
import { useReturnState } from './useReturnState'

beforeEach(() => {
  vi.useFakeTimers()
  window.sessionStorage.clear()
  watchReturns()
  // Comes after `watchReturns`, so that the pages opened in a test count as returned to. Otherwise
  // `useReturnState` gives undefined.
  window.dispatchEvent(new PopStateEvent('popstate', { state: {} }))
})

const entries = (count: number) =>
  Array.from({ length: count }, (_, id) => ({ id, isRead: false, text: 'x'.repeat(100) }))

function openPage<T>(save: () => T) {
  const page = effectScope()
  return { left: page.run(() => useReturnState('list', save)), leave: () => page.stop() }
}

test('a page can be left where nothing may be stored', () => {
  // Replaces the getter, so that merely touching `window.sessionStorage` throws, both on opening
  // and on leaving.
  const storage = vi.spyOn(window, 'sessionStorage', 'get').mockImplementation(() => {
    throw new Error('denied')
  })
  expect(openPage(() => 1).leave).not.toThrow()
  storage.mockRestore()
})

test('a long list comes back as it was left, whatever was stored while it grew', async () => {
  const items = ref(entries(70))
  const page = openPage(() => ({ page: { items: items.value, next: 7 }, place: 12 }))
  await vi.advanceTimersByTimeAsync(1500)
  items.value = [...items.value, ...entries(400)]
  await vi.advanceTimersByTimeAsync(1500)
  items.value[3].isRead = true
  // Ids repeat in the added entries, so two of the 470 go and 468 remain to be compared.
  items.value = items.value.filter(({ id }) => id !== 60)
  page.leave()

  const left = openPage(() => null).left
  expect(left).toEqual({ page: { items: items.value, next: 7 }, place: 12 })
})

test('leaving writes only what the page has not stored before', async () => {
  const items = ref(entries(2000))
  const page = openPage(() => ({ items: items.value, place: 1 }))
  await vi.advanceTimersByTimeAsync(1500)
  const write = vi.spyOn(Storage.prototype, 'setItem')
  items.value[3].isRead = true
  page.leave()
  expect(write.mock.calls.map(([name]) => name)).toEqual(['return-list/items/0', 'return-list'])
  write.mockRestore()
})

test('a list too long to keep leaves no room taken', () => {
  // More than 7 million characters exceed the usual limit. The old entry is removed before the new
  // one is written, so the failed write leaves the storage empty.
  openPage(() => entries(70_000)).leave()
  expect(window.sessionStorage).toHaveLength(0)
  expect(openPage(() => null).left).toBeUndefined()
})
