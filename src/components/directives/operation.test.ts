/*
 * Runs the directive on real elements: `inner` lies within `outer`, and `other` beside them.
 * `send` dispatches single events, `touch` a whole tap, and the handlers note their names in
 * `calls`. Fake timers move the clock, so each test decides how much time passes between events
 * and before delayed handlers run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type App, createApp, h, nextTick, ref, withDirectives } from 'vue'
import { operationDirective } from './operation'

/**
 * Changing it rerenders the boxes and gives `inner` a new click handler, whose note contains the
 * number.
 */
const version = ref(0)
const calls: string[] = []
let app: App

const box = (id: string, handlers: Record<string, unknown>, child?: unknown) =>
  withDirectives(h('div', { id, 'data-version': version.value }, child as string), [
    [operationDirective, handlers],
  ])
const record = (what: string) => () => void calls.push(what)

beforeEach(() => {
  vi.useFakeTimers()
  calls.length = 0
  app = createApp({
    render: () =>
      h('div', [
        box('outer', { click: record('outer') }, [
          box('inner', { click: record(`inner ${version.value}`), press: record('press') }),
        ]),
        box('other', { click: record('other') }),
      ]),
  })
  app.mount(document.body.appendChild(document.createElement('div')))
})
// The directive keeps state that all elements share, such as the lock after a tap. Its pending
// timers must run before the real clock returns, or the lock would last into the next test.
afterEach(async () => {
  app.unmount()
  await vi.runAllTimersAsync()
  vi.useRealTimers()
})

function send(id: string, type: string, timeStamp = Date.now()): void {
  const event = new Event(type, { bubbles: true })
  // `timeStamp` is read-only on events, so an own property has to cover it.
  Object.defineProperty(event, 'timeStamp', { value: timeStamp })
  const point = { pageX: 0, pageY: 0 }
  const touch = type.startsWith('touch') ? { touches: [point], changedTouches: [point] } : {}
  document.getElementById(id)!.dispatchEvent(Object.assign(event, point, touch))
}

/**
 * Ends with the mouse events that web views send after a touch. They must not count as a second
 * tap.
 */
async function touch(id: string, ms: number): Promise<void> {
  send(id, 'touchstart')
  await vi.advanceTimersByTimeAsync(ms)
  send(id, 'touchend')
  send(id, 'mousedown')
  send(id, 'mouseup')
}

test('only the innermost element handles a tap, and further taps are ignored for 300 ms', async () => {
  await touch('inner', 100)
  // This tap ends 100 ms after the first was accepted, so it falls within the lock and is dropped,
  // not postponed.
  await touch('other', 100)
  await vi.advanceTimersByTimeAsync(400)
  expect(calls).toEqual(['inner 0'])
  await touch('other', 100)
  await vi.advanceTimersByTimeAsync(100)
  expect(calls).toEqual(['inner 0', 'other'])
})

test('a short tap is handled even if a busy page receives its end late', async () => {
  const touched = Date.now()
  send('inner', 'touchstart', touched)
  // Longer than a click may take, but shorter than a long press. Only the time stamps, 90 ms
  // apart, show that it was a tap.
  await vi.advanceTimersByTimeAsync(700)
  send('inner', 'touchend', touched + 90)
  await vi.advanceTimersByTimeAsync(100)
  expect(calls).toEqual(['inner 0'])
})

test('a rerender during a touch neither prevents the tap nor causes a long press', async () => {
  send('inner', 'touchstart')
  version.value++
  await nextTick()
  send('inner', 'touchend')
  await vi.advanceTimersByTimeAsync(1000)
  // The handler from after the rerender runs, not the one that was present when the touch began.
  expect(calls).toEqual([`inner ${version.value}`])
})

test('a long press selects no text, and removing its element allows selections again', async () => {
  send('inner', 'touchstart')
  expect(document.body.style.userSelect).toBe('none')
  await vi.advanceTimersByTimeAsync(800)
  expect(calls).toEqual(['press'])
  // No `touchend` was sent: unmounting alone has to end the touch.
  app.unmount()
  await vi.advanceTimersByTimeAsync(100)
  expect(document.body.style.userSelect).toBe('')
})

test.each([
  { touch: 'a touch that only stops the list', events: ['touchstart', 'touchend'], handlers: [] },
  { touch: 'a tap', events: ['touchstart', 'touchend', 'click'], handlers: ['inner 0'] },
])('after a scroll event, $touch runs $handlers', async ({ events, handlers }) => {
  // An earlier test has raised the number, but the table expects 0.
  version.value = 0
  await nextTick()
  send('other', 'scroll')
  for (const type of events) send('inner', type)
  await vi.advanceTimersByTimeAsync(800)
  expect(calls).toEqual(handlers)
})
