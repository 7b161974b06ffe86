/*
 * Mounts the real list with fake timers and checks its refresh by pulling, its automatic loading
 * of more entries and its handling of touches. `open` returns helpers that send touch events to
 * the header, from where they bubble up. Its `after` lets time pass, then reads the height and
 * text of that header.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import { DATA_REFRESH_EVENT, eventBus } from '../../../core/state/events'
import { i18n } from '../../../locales'
import EboScroll from './EboScroll.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  document.body.innerHTML = ''
})

async function open(given: Record<string, unknown>) {
  const props = reactive(given)
  const app = createApp({ render: () => h(EboScroll, props) })
  app.use(i18n).mount(document.body.appendChild(document.createElement('div')))
  await nextTick()
  const header = document.querySelector<HTMLElement>('.pull-loader')!
  const send = (type: string, clientY: number, cancelable = true) => {
    const touches = [{ clientX: 0, clientY }]
    const event = new Event(type, { bubbles: true, cancelable })
    // The result is false if a listener prevented the event, which is possible only if it is
    // cancelable.
    return header.dispatchEvent(Object.assign(event, { touches, changedTouches: touches }))
  }
  return {
    props,
    send,
    async pull(distance: number) {
      send('touchstart', 0)
      send('touchmove', distance)
      send('touchend', distance)
      await nextTick()
    },
    async after(ms: number) {
      await vi.advanceTimersByTimeAsync(ms)
      return [header.style.height, header.textContent!.trim()]
    },
  }
}

test('a refresh that takes too long is reported once, and blocks others until it ends', async () => {
  const refreshTimeoutFn = vi.fn()
  const refresh = vi.fn(
    () => new Promise((resolve) => setTimeout(() => resolve({ status: '0' }), 11000)),
  )
  const list = await open({ refresh, refreshTimeoutFn, hasMore: false })
  // One pixel short of the 150 px that start a refresh.
  await list.pull(149)
  expect(refresh).not.toHaveBeenCalled()
  await list.pull(150)
  expect(await list.after(4000)).toEqual(['75px', '正在加载，请耐心等待'])
  expect(await list.after(3000)).toEqual(['45px', '刷新失败，请稍后重试'])
  expect(refreshTimeoutFn).toHaveBeenCalledTimes(1)
  expect(await list.after(2000)).toEqual(['0px', ''])

  // The first request is still pending, so this pull sends no other one.
  await list.pull(150)
  expect((await list.after(500))[0]).toBe('0px')
  expect(refresh).toHaveBeenCalledTimes(1)
  // 9500 + 2000 ms lie beyond the 11000 ms of the first request, so the next pull may send another
  // one.
  await list.after(2000)
  await list.pull(150)
  expect(refresh).toHaveBeenCalledTimes(2)
})

test('if loading more entries fails, the list only retries after a tap on the retry button', async () => {
  const loadMore = vi
    .fn()
    .mockResolvedValueOnce({ status: '500' })
    .mockResolvedValue({ status: '0' })
  const list = await open({ loadMore, listData: [{ id: 1 }] })
  // The list requests more entries by itself after mounting, and this first request fails.
  await list.after(1000)
  // A scroll event must not start another request after the failure, so the count stays at 1.
  document.querySelector('.ebo-long-list_scroller')!.dispatchEvent(new Event('scroll'))
  await list.after(1000)
  expect(loadMore).toHaveBeenCalledTimes(1)
  document.querySelector<HTMLElement>('.retry')!.click()
  await list.after(100)
  expect(loadMore).toHaveBeenCalledTimes(2)
  expect(document.querySelector('.retry')).toBe(null)
})

test('after loading more has failed, a refresh lets the list load more by itself again', async () => {
  const loadMore = vi
    .fn()
    .mockResolvedValueOnce({ status: '500' })
    .mockResolvedValue({ status: '0' })
  const list = await open({ loadMore, listData: [{ id: 1 }] })
  await list.after(1000)
  expect(document.querySelector('.retry')).not.toBe(null)
  // New data takes the part of a completed refresh here, and must clear the failed state.
  list.props.listData = [{ id: 2 }]
  await list.after(1000)
  expect(document.querySelector('.retry')).toBe(null)
  // No exact number, since a success may be followed by another automatic load.
  expect(loadMore.mock.calls.length).toBeGreaterThan(1)
})

test('a refresh requested by the app scrolls to the top, even while the list is still moving', async () => {
  const refresh = vi.fn().mockResolvedValue({ status: '0' })
  const list = await open({ refresh, useBackRefresh: true, listData: [{ id: 1 }], hasMore: false })
  const scroller = document.querySelector('.ebo-long-list_scroller')!
  scroller.scrollTop = 500
  list.send('touchstart', 300)
  await list.after(10)
  // 100 px within 10 ms is a fast flick, so the list may keep gliding after the release. That
  // movement must not undo the jump to the top.
  list.send('touchmove', 200)
  list.send('touchend', 200)
  eventBus.emit(DATA_REFRESH_EVENT, undefined)
  await list.after(100)
  expect(refresh).toHaveBeenCalledOnce()
  expect(scroller.scrollTop).toBe(0)
})

test('small moves during a tap are not prevented, because iPhones would send no click', async () => {
  const list = await open({ listData: [{ id: 1 }], hasMore: false })
  list.send('touchstart', 300)
  // A move of 4 px passes as part of a tap, while 10 px counts as scrolling and is prevented.
  expect([list.send('touchmove', 296), list.send('touchmove', 290)]).toEqual([true, false])
})

test('a list that the browser already scrolls by itself is not moved a second time', async () => {
  const list = await open({ listData: [{ id: 1 }], hasMore: false })
  list.send('touchstart', 300)
  // A move that cannot be cancelled means that the browser is already scrolling.
  list.send('touchmove', 200, false)
  expect(document.querySelector('.ebo-long-list_scroller')!.scrollTop).toBe(0)
})
