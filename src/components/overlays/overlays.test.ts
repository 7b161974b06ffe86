/*
 * Opens real overlays in the test document and checks when they disappear and what they answer.
 * Fake timers make the minimum times exact, and back keys and page changes are simulated by
 * calling the handlers or changing the history. The dialog tests also check that the lock on
 * swiping back is released.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { handleBack, setSwipeLock } from '../../core/state/backHandlers'
import { confirmDialog } from './confirmDialog'
import EmbeddedDialog from './EmbeddedDialog.vue'
// Imported here, or the slow first import could exceed the time limit of a test.
import './ConfirmDialog.vue'
import { showLoadingOverlay } from './loading'
import { openMaskMenu } from './maskMenu'
import { mountComponent } from './mountComponent'
import { showToastPopup } from './toast'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const countElements = (selector: string) => document.querySelectorAll(selector).length

// `after` is when `remove` is called and `until` when the overlay must be gone, both in
// milliseconds since it opened.
test.each([
  { what: 'a loading overlay stays at least 1.5 seconds', options: {}, after: 200, until: 1500 },
  {
    what: 'a sending overlay closes at once',
    options: { type: 'sendLoading' },
    after: 200,
    until: 200,
  },
] as const)('$what', ({ options, after, until }) => {
  const remove = showLoadingOverlay(options)
  vi.advanceTimersByTime(after)
  remove()
  // A second call must do no harm, even while the timer of the first is running.
  remove()
  // For 200 and 1500 this advances 1299 ms, to 1 ms before the end. The overlay must still be
  // there, and the next millisecond closes it.
  vi.advanceTimersByTime(Math.max(0, until - after - 1))
  expect(countElements('.qz-full-loading')).toBe(until > after ? 1 : 0)
  vi.advanceTimersByTime(1)
  expect(countElements('.qz-full-loading')).toBe(0)
})

test('an error in an overlay is not only logged, so that the monitoring script reports it', () => {
  const fail = () => {
    throw new Error('in an overlay')
  }
  // `reportErrors` throws the error again from a timer, so this line passes and only running the
  // timers throws.
  mountComponent({ component: { render: () => null, mounted: fail } }).remove()
  expect(() => vi.runAllTimers()).toThrow('in an overlay')
})

test('a new toast replaces the old one and is shown for its full time', async () => {
  showToastPopup({ message: '一' })
  await vi.advanceTimersByTimeAsync(2000)
  showToastPopup({ message: '二' })
  // This is 4900 ms after the first toast but 2900 ms after the second. A timer left over from the
  // first must not have hidden the second.
  await vi.advanceTimersByTimeAsync(2900)
  expect(document.querySelector('.qz-toast')?.textContent).toBe('二')
  await vi.advanceTimersByTimeAsync(200)
  expect(countElements('.toast-msg')).toBe(0)
})

test('the back key first closes the menu, then the page', () => {
  openMaskMenu([{ name: '复制' }])
  // False means that an overlay has used the key, true that the page may close.
  expect(handleBack()).toBe(false)
  expect(countElements('.mask-menu')).toBe(0)
  expect(handleBack()).toBe(true)
})

test('the back key cancels a dialog, and closing it in any way unlocks the swipe back', async () => {
  let locks = 0
  setSwipeLock((on) => {
    // A lock that is never released, or released twice, leaves a number other than 0.
    locks += on ? 1 : -1
  })
  const answers: boolean[] = []
  const open = () =>
    mountComponent({
      component: EmbeddedDialog,
      props: { visible: true, onOnSubmit: (yes: boolean) => answers.push(yes) },
    })
  const answered = open()
  expect(locks).toBe(1)
  handleBack()
  expect(answers).toEqual([false])
  // `useBackHandler` delays its release by 300 ms where the host manages the pages.
  vi.advanceTimersByTime(300)
  expect(locks).toBe(0)
  answered.remove()

  // Here nobody answers, so unmounting alone must unlock, and without a delay.
  open().remove()
  expect(locks).toBe(0)
})

test('a confirm dialog resolves with false if the user goes back in the browser', async () => {
  const answer = confirmDialog({ message: '发送失败' })
  // The dialog's files are imported dynamically, so it appears only some time after the call.
  await vi.waitFor(() => expect(countElements('.van-dialog')).toBe(1))
  window.dispatchEvent(new PopStateEvent('popstate'))
  expect(await answer).toBe(false)
})

test('a confirm dialog that loads slowly opens neither on the next page nor twice', async () => {
  const left = confirmDialog({ message: '取消报名' })
  // The address changes while the files are loading, so `href` no longer matches afterwards and
  // nothing is mounted.
  window.history.pushState(null, '', '#/next')
  expect(await left).toBe(false)
  const firstTap = confirmDialog({ message: '取消报名' })
  // This makes the first question outdated. It is not awaited, since nobody answers it.
  void confirmDialog({ message: '取消报名' })
  expect(await firstTap).toBe(false)
})
