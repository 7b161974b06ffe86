import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type App, createApp, h, nextTick, ref, withDirectives } from 'vue'
import { operationDirective } from './operation'

const version = ref(0)
const done: string[] = []
let app: App

const box = (id: string, handlers: Record<string, unknown>, child?: unknown) =>
  withDirectives(h('div', { id, 'data-version': version.value }, child as string), [
    [operationDirective, handlers],
  ])
const say = (what: string) => () => void done.push(what)

beforeEach(() => {
  vi.useFakeTimers()
  done.length = 0
  app = createApp({
    render: () =>
      h('div', [
        box('outer', { click: say('outer') }, [
          box('inner', { click: say(`inner ${version.value}`), press: say('press') }),
        ]),
        box('other', { click: say('other') }),
      ]),
  })
  app.mount(document.body.appendChild(document.createElement('div')))
})
afterEach(async () => {
  app.unmount()
  await vi.runAllTimersAsync()
  vi.useRealTimers()
})

function send(id: string, type: string, timeStamp = Date.now()): void {
  const event = new Event(type, { bubbles: true })
  Object.defineProperty(event, 'timeStamp', { value: timeStamp })
  const point = { pageX: 0, pageY: 0 }
  const touch = type.startsWith('touch') ? { touches: [point], changedTouches: [point] } : {}
  document.getElementById(id)!.dispatchEvent(Object.assign(event, point, touch))
}

async function touch(id: string, ms: number): Promise<void> {
  send(id, 'touchstart')
  await vi.advanceTimersByTimeAsync(ms)
  send(id, 'touchend')
  send(id, 'mousedown')
  send(id, 'mouseup')
}

test('the innermost element answers, once, and the page rests for 300 ms', async () => {
  await touch('inner', 100)
  await touch('other', 100)
  await vi.advanceTimersByTimeAsync(400)
  expect(done).toEqual(['inner 0'])
  await touch('other', 100)
  await vi.advanceTimersByTimeAsync(100)
  expect(done).toEqual(['inner 0', 'other'])
})

test('a short tap counts, however late a busy page hears of its end', async () => {
  const touched = Date.now()
  send('inner', 'touchstart', touched)
  await vi.advanceTimersByTimeAsync(700)
  send('inner', 'touchend', touched + 90)
  await vi.advanceTimersByTimeAsync(100)
  expect(done).toEqual(['inner 0'])
})

test('a new rendering in mid-touch loses neither the tap nor the end of a long press', async () => {
  send('inner', 'touchstart')
  version.value++
  await nextTick()
  send('inner', 'touchend')
  await vi.advanceTimersByTimeAsync(1000)
  expect(done).toEqual([`inner ${version.value}`])
})

test('a long press marks no text, and text can be marked again if its element goes', async () => {
  send('inner', 'touchstart')
  expect(document.body.style.userSelect).toBe('none')
  await vi.advanceTimersByTimeAsync(800)
  expect(done).toEqual(['press'])
  app.unmount()
  await vi.advanceTimersByTimeAsync(100)
  expect(document.body.style.userSelect).toBe('')
})

test.each([
  { touch: 'one that only stops the list', events: ['touchstart', 'touchend'], answers: [] },
  { touch: 'a tap', events: ['touchstart', 'touchend', 'click'], answers: ['inner 0'] },
])('just after a scroll event, $touch gives $answers', async ({ events, answers }) => {
  version.value = 0
  await nextTick()
  send('other', 'scroll')
  for (const type of events) send('inner', type)
  await vi.advanceTimersByTimeAsync(800)
  expect(done).toEqual(answers)
})
