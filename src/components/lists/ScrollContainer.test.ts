/*
 * Mounts the real scroll container with fake timers and checks its two jobs: refreshing after a
 * pull at the top, and loading the next page near the end. `open` mounts it with the given props
 * and returns helpers that send touches and let time pass. The checks read the height and text of
 * the area at the top, or count the calls of mocked functions.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import { eventBus } from '../../core/state/events'
import { networkAvailable } from '../../core/state/network'
import { i18n } from '../../locales'
import ScrollContainer from './ScrollContainer.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  networkAvailable.value = true
  document.body.innerHTML = ''
})

async function open(given: Record<string, unknown>) {
  // Reactive, so that a test can change a prop after mounting, as one `bottomFn` does with `list`.
  const props = reactive({ list: [1], ...given })
  const app = createApp({ render: () => h(ScrollContainer, props) })
  app.use(i18n).mount(document.body.appendChild(document.createElement('div')))
  await nextTick()
  const root = document.querySelector<HTMLElement>('.scroll')!
  const send = (type: string, clientY: number) => {
    const touches = [{ clientX: 0, clientY }]
    root.dispatchEvent(Object.assign(new Event(type), { touches, changedTouches: touches }))
  }
  return {
    props,
    root,
    pull(distance: number) {
      send('touchstart', 100)
      send('touchmove', 100 + distance)
      send('touchend', 100 + distance)
    },
    async after(ms: number) {
      await vi.advanceTimersByTimeAsync(ms)
      const area = root.querySelector<HTMLElement>('.top')!
      return [area.style.height, area.textContent!.trim()]
    },
  }
}

// 78 px is both the threshold and the height that stays open during a refresh: 77 falls short, and
// 400 is cut down to 78.
test.each([
  { pull: 77, refreshes: 0, height: '0px' },
  { pull: 78, refreshes: 1, height: '78px' },
  { pull: 400, refreshes: 1, height: '78px' },
])('a pull of $pull px refreshes $refreshes times', async ({ pull, refreshes, height }) => {
  // This promise stays pending, so the area is still open when its height is read.
  const refreshFn = vi.fn(() => new Promise(() => {}))
  const list = await open({ refreshFn })
  list.pull(pull)
  expect((await list.after(700))[0]).toBe(height)
  expect(refreshFn).toHaveBeenCalledTimes(refreshes)
})

// A missing response counts as success, while being offline is a failure even with status '0'.
test.each([
  { response: { status: '0' }, online: true, fails: false },
  { response: undefined, online: true, fails: false },
  { response: { status: '500' }, online: true, fails: true },
  { response: { status: '0' }, online: false, fails: true },
])('refresh with $response, online $online: fails $fails', async ({ response, online, fails }) => {
  networkAvailable.value = online
  const list = await open({ refreshFn: async () => response })
  list.pull(100)
  expect(await list.after(500)).toEqual(fails ? ['78px', '刷新失败，请稍后重试'] : ['0px', ''])
  expect((await list.after(2000))[0]).toBe('0px')
})

test('a slow refresh shows a waiting text, then an error, and the next pull works', async () => {
  // The request outlasts the whole error display: the error shows at 4310 + 3000 = 7310 ms, the
  // area is closed 3200 ms later, and the next pull comes at 11110 ms, while this request is still
  // pending.
  const refreshFn = vi.fn(() => new Promise((resolve) => setTimeout(resolve, 12000)))
  const list = await open({ refreshFn })
  list.pull(100)
  expect(await list.after(4310)).toEqual(['78px', '正在加载，请耐心等候'])
  expect(await list.after(3000)).toEqual(['78px', '刷新失败，请稍后重试'])
  expect((await list.after(3200))[0]).toBe('0px')
  await list.after(600)
  list.pull(100)
  // The first request ends during this wait, and that must not close the area of the second one.
  expect(await list.after(1500)).toEqual(['78px', ''])
  expect(refreshFn).toHaveBeenCalledTimes(2)
})

test('a pull refreshes nothing if scrolling is forbidden meanwhile, and the next pull works', async () => {
  const refreshFn = vi.fn(async () => {})
  const list = await open({ refreshFn })
  list.pull(100)
  // Sent before any timer runs, so the refresh that follows the release is still waiting.
  eventBus.emit('scrollListForbidden', true)
  await list.after(1000)
  expect(refreshFn).not.toHaveBeenCalled()
  eventBus.emit('scrollListForbidden', false)
  expect((await list.after(0))[0]).toBe('0px')
  list.pull(100)
  await list.after(400)
  expect(refreshFn).toHaveBeenCalledTimes(1)
})

test('the next page loads only near the end, and once for several scroll events', async () => {
  const bottomFn = vi.fn(async () => {})
  const list = await open({ bottomFn, hasNext: true })
  Object.defineProperties(list.root, {
    clientHeight: { value: 600 },
    scrollHeight: { value: 1000 },
  })
  const scrollTo = async (top: number) => {
    list.root.scrollTop = top
    list.root.dispatchEvent(new Event('scroll'))
    list.root.dispatchEvent(new Event('scroll'))
    await vi.advanceTimersByTimeAsync(100)
  }
  // With 1000 - 600 = 400 px to scroll, 299 leaves 101 px and loads nothing, while 300 leaves 100
  // px and loads a page.
  await scrollTo(299)
  expect(bottomFn).toHaveBeenCalledTimes(0)
  await scrollTo(300)
  // Too soon after the last load. After another 600 ms, position 302 loads again.
  await scrollTo(301)
  expect(bottomFn).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(600)
  await scrollTo(302)
  expect(bottomFn).toHaveBeenCalledTimes(2)
})

test('the next page also loads if the user reaches the end right after the last load', async () => {
  const bottomFn = vi.fn(async () => {
    list.props.list = [...(list.props.list as number[]), 1]
  })
  const list = await open({ bottomFn, hasNext: true })
  Object.defineProperties(list.root, { clientHeight: { value: 600 }, scrollHeight: { value: 600 } })
  const scroll = () => list.root.dispatchEvent(new Event('scroll'))
  scroll()
  await vi.advanceTimersByTimeAsync(300)
  expect(bottomFn).toHaveBeenCalledTimes(1)
  // Comes 300 ms after the first event, and must lead to a load later instead of being lost.
  scroll()
  await vi.advanceTimersByTimeAsync(700)
  expect(bottomFn).toHaveBeenCalledTimes(2)
})

test.each([
  { height: 600, hasNext: true, loads: 1 },
  { height: 600, hasNext: false, loads: 0 },
  { height: 1000, hasNext: true, loads: 0 },
])('a list of $height px loads $loads pages by itself (more pages: $hasNext)', async (given) => {
  const { height, hasNext, loads } = given
  // Adds no entries, so the count also shows that a list that stays short does not request pages
  // again and again.
  const bottomFn = vi.fn(async () => {})
  const { root } = await open({ bottomFn, hasNext })
  Object.defineProperties(root, { clientHeight: { value: 600 }, scrollHeight: { value: height } })
  await vi.advanceTimersByTimeAsync(5000)
  expect(bottomFn).toHaveBeenCalledTimes(loads)
})
