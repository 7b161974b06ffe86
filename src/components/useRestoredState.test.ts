/*
 * Each test plays a page as an effect scope: `openPage` runs `useRestoredState` in it, and
 * stopping the scope fires the dispose handler that stores the state. A later `openPage` reads
 * what the earlier one left, since both use the name `list` and the same session storage. Fake
 * timers drive the early saving, and `pagehide` events stand for a closing document.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { watchBackNavigation } from '../core/state/backNavigation'
import { useRestoredState } from './useRestoredState'

beforeEach(() => {
  vi.useFakeTimers()
  window.sessionStorage.clear()
  watchBackNavigation()
  // Must follow `watchBackNavigation`, so that the pages opened in a test count as reached by
  // going back. Otherwise `useRestoredState` returns undefined unless `afterReload` is set.
  window.dispatchEvent(new PopStateEvent('popstate', { state: {} }))
})

const entries = (count: number) =>
  Array.from({ length: count }, (_, id) => ({ id, isRead: false, text: 'x'.repeat(100) }))

function openPage<T>(save: () => T, options?: { afterReload: boolean }) {
  const page = effectScope()
  // Pages that a test leaves open would keep their `pagehide` listeners and timers, and store
  // their state during later tests. Stopping a scope twice does no harm.
  onTestFinished(() => page.stop())
  const left = page.run(() => useRestoredState('list', save, options))
  return { left, leave: () => page.stop() }
}

test('leaving a page works if the browser denies access to the storage', () => {
  const storage = vi.spyOn(window, 'sessionStorage', 'get').mockImplementation(() => {
    throw new Error('denied')
  })
  expect(openPage(() => 1).leave).not.toThrow()
  storage.mockRestore()
})

test('a long list is restored as the user left it, although parts of it were stored earlier', async () => {
  const items = ref(entries(70))
  const page = openPage(() => ({ page: { items: items.value, next: 7 }, place: 12 }))
  // 1500 ms is past the delay of 1000 ms, so the 70 entries are stored and the watcher starts. The
  // change below starts the next timer, which ends within the second wait.
  await vi.advanceTimersByTimeAsync(1500)
  items.value = [...items.value, ...entries(400)]
  await vi.advanceTimersByTimeAsync(1500)
  items.value[3] = { ...items.value[3], isRead: true }
  // The ids start again at 0 in the added entries, so this removes two of the 470, at indexes 60
  // and 130. The entries behind them move up, across parts that were already stored.
  items.value = items.value.filter(({ id }) => id !== 60)
  page.leave()

  const left = openPage(() => null).left
  expect(left).toEqual({ page: { items: items.value, next: 7 }, place: 12 })
})

test('only the changed parts of a long list are written, even after it was restored', async () => {
  const items = ref(entries(2000))
  const save = () => ({ items: items.value, place: 1 })
  const first = openPage(save)
  await vi.advanceTimersByTimeAsync(1500)
  const write = vi.spyOn(Storage.prototype, 'setItem')
  // `splice(0)` also empties the record, so each check sees just the writes since the one before.
  const written = () => write.mock.calls.splice(0).map(([name]) => name)
  items.value[3] = { ...items.value[3], isRead: true }
  first.leave()
  expect(written()).toEqual(['return-list/state/items/0', 'return-list'])

  const second = openPage(save)
  items.value = second.left!.items
  // Entries 2000 to 2019 go to part 40, which fits parts of 50 entries: 2000 / 50 = 40.
  items.value = [...items.value, ...entries(20)]
  second.leave()
  expect(written()).toEqual(['return-list/state/items/40', 'return-list'])
  write.mockRestore()
})

test('of two pages with the same name, the one left last is restored completely', () => {
  const [long, short] = [entries(200), entries(70)]
  const below = openPage(() => long)
  const above = openPage(() => short)
  // Both pages store under the same keys, and the short list comes last because its listener was
  // added last. `below` must then write its parts again when left, although it has written the
  // same ones before.
  window.dispatchEvent(new Event('pagehide'))
  above.leave()
  below.leave()
  expect(openPage(() => null).left).toEqual(long)
})

test('a list that exceeds the storage limit leaves nothing stored, and is not tried again', () => {
  // At over 100 characters each, these come to more than 7 million characters, above the usual
  // limit of about 5 million.
  const items = ref(entries(70_000))
  const { leave } = openPage(() => items.value)
  window.dispatchEvent(new Event('pagehide'))
  expect(window.sessionStorage).toHaveLength(0)
  const write = vi.spyOn(Storage.prototype, 'setItem')
  window.dispatchEvent(new Event('pagehide'))
  expect(write).not.toHaveBeenCalled()
  write.mockRestore()

  // A changed list that fits is stored again, so one failure doesn't end saving for the page.
  items.value = entries(60)
  leave()
  expect(openPage(() => null).left).toEqual(entries(60))
})

test('after a new release, scroll positions are restored, but no data', () => {
  openPage(() => 12).leave()
  // Added after the first page was left, so the stored release differs from the one that the next
  // pages find in the document.
  const program = document.createElement('script')
  program.type = 'module'
  program.setAttribute('src', './assets/new-2.js')
  document.head.append(program)
  onTestFinished(() => program.remove())
  expect(openPage(() => 12, { afterReload: true }).left).toBe(12)
  expect(openPage(() => 12).left).toBeUndefined()
})
