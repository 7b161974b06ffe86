/*
 * Mounts a small app with the guard on a scrollable element, sends it touch events and compares
 * the values passed to `forbidSwipeBack`. `isPexa` and the user agent are mocked because the guard
 * does nothing outside the app.
 */
import { expect, test, vi } from 'vitest'
import { createApp, h } from 'vue'
import { host } from '#host'
import { useSidewaysScrollGuard } from './useSidewaysScrollGuard'

vi.mock('../../core/env', async (original) => ({ ...(await original<object>()), isPexa: true }))
const forbidSwipeBack = vi.spyOn(host, 'forbidSwipeBack').mockReturnValue()
vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('ZeforaApp')

test('a table scrolled to the right disables swiping back until the touch ends', () => {
  const page = document.body.appendChild(document.createElement('div'))
  const app = createApp({
    setup: () => useSidewaysScrollGuard('#text'),
    render: () => h('div', { id: 'text', style: 'overflow-x:auto' }),
  })
  app.mount(page)
  const table = page.firstElementChild as HTMLElement
  // Besides the overflow style, `findScroller` needs content wider than the box.
  Object.defineProperty(table, 'scrollWidth', { value: 900 })

  const touch = (type: string, clientX: number, clientY: number, scrollLeft: number) => {
    table.scrollLeft = scrollLeft
    const event = Object.assign(new Event(type), { touches: [{ clientX, clientY }] })
    table.dispatchEvent(event)
    // Empties the recorded calls, so that each step returns just its own.
    const calls = forbidSwipeBack.mock.calls.splice(0)
    return calls.map(([on]) => on)
  }
  expect(touch('touchstart', 100, 0, 0)).toEqual([])
  expect(touch('touchmove', 120, 5, 0)).toEqual([])
  // 40 px sideways against 5 px down counts as horizontal, and the table is now scrolled by 40.
  expect(touch('touchmove', 60, 5, 40)).toEqual([true])
  expect(touch('touchmove', 90, 5, 0)).toEqual([false])
  expect(touch('touchend', 90, 5, 30)).toEqual([])
  expect(touch('touchstart', 100, 0, 30)).toEqual([true])
  // The last touch hasn't ended, so unmounting has to lift the block.
  app.unmount()
  expect(forbidSwipeBack).toHaveBeenLastCalledWith(false)
  expect(forbidSwipeBack).toHaveBeenCalledTimes(1)
})
