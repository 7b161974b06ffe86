/*
 * These tests play out the passing of results between pages by changing the hash, where each hash
 * stands for one page. `initBackData` runs once for the whole file, so its listeners and the list
 * of waiting pages are shared by all tests. Each test that starts a wait must therefore also end
 * it, or the next test's return to `#/list` could deliver to a leftover callback.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dispatchBusMessage } from '../host/appBus'
import { awaitBackData, initBackData, storeBackData } from './backData'

const ID = 'qz_app_pre_callback_id_0'
initBackData()

/**
 * Dispatches the event itself, as setting the same hash again causes none. If the environment
 * sends its own event too, `deliverBackData` runs twice, which is harmless because it takes the
 * wait off the list before it reads the storage. The timeout lets that reading finish.
 */
const goTo = async (hash: string) => {
  window.location.hash = hash
  window.dispatchEvent(new Event('hashchange'))
  await new Promise((resolve) => setTimeout(resolve))
}
const showPage = () => document.dispatchEvent(new Event('visibilitychange'))

beforeEach(async () => {
  window.localStorage.clear()
  vi.spyOn(console, 'log').mockReturnValue()
  await goTo('#/list')
})

test('the result of an opened page is delivered once, when the previous page is visible again', async () => {
  const received = vi.fn()
  awaitBackData(ID, received)
  await goTo(`#/edit?backId=${ID}`)
  // `false` is a real result: only undefined is not stored.
  await storeBackData(false)
  showPage()
  expect(received).not.toHaveBeenCalled()
  await goTo('#/list')
  showPage()
  await goTo('#/list')
  expect(received.mock.calls).toEqual([[false]])
  expect(window.localStorage.getItem(ID)).toBeNull()
})

test('a hidden page ignores a result that the app announces for another page', async () => {
  const received = vi.fn()
  awaitBackData(ID, received)
  // This must follow `awaitBackData`, which removes whatever is stored under the id.
  window.localStorage.setItem(ID, '"result"')
  const announce = async () => {
    dispatchBusMessage({ key: 'app_notice_update', value: ID })
    await new Promise((resolve) => setTimeout(resolve))
  }
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  await announce()
  hidden.mockRestore()
  expect(received).not.toHaveBeenCalled()
  await announce()
  expect(received.mock.calls).toEqual([['result']])
})

test('the result is undefined if another page is opened instead, or if the page returns none', async () => {
  // A leftover under a reused id: the last expectation fails if the second wait receives this
  // text.
  window.localStorage.setItem(ID, '"from an older page"')
  const [first, second] = [vi.fn(), vi.fn()]
  awaitBackData(ID, first)
  awaitBackData(ID, second)
  expect(first.mock.calls).toEqual([[undefined]])
  await goTo('#/edit')
  await goTo('#/list')
  expect(second.mock.calls).toEqual([[undefined]])
})

test('an opened page can itself open a page and wait for its result', async () => {
  const [lower, upper] = [vi.fn(), vi.fn()]
  awaitBackData(ID, lower)
  await goTo(`#/edit?backId=${ID}`)
  // The hash is now that of `#/edit`, so this doesn't end the wait of `#/list`.
  awaitBackData(`${ID}1`, upper)
  await goTo(`#/pick?backId=${ID}1`)
  await storeBackData('picture')
  await goTo(`#/edit?backId=${ID}`)
  expect(upper.mock.calls).toEqual([['picture']])
  await storeBackData('post')
  await goTo('#/list')
  expect(lower.mock.calls).toEqual([['post']])
})

// The cases are another key of the storage, a letter after the digits, and the prefix without a
// digit.
test.each(['qz_app_common_draft_data', `${ID}x`, 'qz_app_pre_callback_id_'])(
  'a link cannot make a page write to the storage key "%s"',
  async (backId) => {
    await goTo(`#/edit?backId=${backId}`)
    await storeBackData('x')
    expect(window.localStorage).toHaveLength(0)
  },
)
