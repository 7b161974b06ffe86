import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { handleBack, setSwipeLock } from '../../core/state/backHandlers'
import { confirmDialog } from './confirmDialog'
import EmbeddedDialog from './EmbeddedDialog.vue'
// Loaded now, not within the time of the first test that asks.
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

const shown = (selector: string) => document.querySelectorAll(selector).length

test.each([
  { what: 'a loading box stays long enough to be read', options: {}, after: 200, until: 1500 },
  {
    what: 'a sending cover goes at once',
    options: { type: 'sendLoading' },
    after: 200,
    until: 200,
  },
] as const)('$what', ({ options, after, until }) => {
  const remove = showLoadingOverlay(options)
  vi.advanceTimersByTime(after)
  remove()
  remove()
  vi.advanceTimersByTime(Math.max(0, until - after - 1))
  expect(shown('.qz-full-loading')).toBe(until > after ? 1 : 0)
  vi.advanceTimersByTime(1)
  expect(shown('.qz-full-loading')).toBe(0)
})

test('a new toast takes the place of the old one and stays its full time', async () => {
  showToastPopup({ message: '一' })
  await vi.advanceTimersByTimeAsync(2000)
  showToastPopup({ message: '二' })
  await vi.advanceTimersByTimeAsync(2900)
  expect(document.querySelector('.qz-toast')?.textContent).toBe('二')
  await vi.advanceTimersByTimeAsync(200)
  expect(shown('.toast-msg')).toBe(0)
})

test('the back key closes the menu and then leaves the page to itself', () => {
  openMaskMenu([{ name: '复制' }])
  expect(handleBack()).toBe(false)
  expect(shown('.mask-menu')).toBe(0)
  expect(handleBack()).toBe(true)
})

test('a dialog answers the back key with no, and gives the swipe back free however it ends', async () => {
  let locks = 0
  setSwipeLock((on) => {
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
  vi.advanceTimersByTime(300)
  expect(locks).toBe(0)
  answered.remove()

  // The page is left while the dialog is open.
  open().remove()
  expect(locks).toBe(0)
})

test('a question that goes away with its page is answered with no', async () => {
  const answer = confirmDialog({ message: '发送失败' })
  await vi.waitFor(() => expect(shown('.van-dialog')).toBe(1))
  window.dispatchEvent(new PopStateEvent('popstate'))
  expect(await answer).toBe(false)
})
