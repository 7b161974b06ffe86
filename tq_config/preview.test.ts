import { beforeEach, expect, test, vi } from 'vitest'
import type { FinishData, PreviewDocument, PreviewFailure } from './edmBridge'
import './preview'

interface Options {
  finish(data: FinishData): void
  fail(data: PreviewFailure): void
  bar: unknown
}

const received: string[] = []
const settings: Record<string, unknown> = {}
let options: Options
let openedDocument: PreviewDocument

const callbacks: Record<string, unknown> = {
  onFinish: (text: string) => received.push(`finish ${text}`),
  onFail: (text: string) => received.push(`fail ${text}`),
}
const json = ['getSdkDomainHeader', 'getSdkDomainParam', 'getTextStyle', 'getLayerWmStyle']
const EdmBridge = new Proxy(callbacks, {
  get: (_, name: string) =>
    callbacks[name] ?? (() => (json.includes(name) ? '{}' : (settings[name] ?? ''))),
})

class EDMPreviewInstance {
  constructor(given: Options) {
    options = given
  }
  preview(document: PreviewDocument): void {
    openedDocument = document
  }
}

const frame = () => document.getElementById('iframe')!
const image = () => document.getElementById('image') as HTMLImageElement
const overlays = () => document.querySelectorAll<HTMLElement>('.modal')
const picture = () => overlays()[0].firstElementChild as HTMLElement

function start(event = 'load'): void {
  window.dispatchEvent(new Event('load'))
  document.querySelector('script')!.dispatchEvent(new Event(event))
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  received.length = 0
  Object.assign(settings, { getScriptUrl: '/p.js', getToolBars: '["print"]', getDocName: null })
  settings.getSandbox = ''
  Object.assign(window, { EdmBridge, EDMPreviewInstance })
  document.body.innerHTML =
    '<iframe id="iframe"></iframe><div id="container"><img id="image"></div>'
  Object.defineProperty(image(), 'offsetWidth', { value: 2048 })
  Object.defineProperty(image(), 'offsetHeight', { value: 1024 })
})

test('a preview script that fails to load is reported once', () => {
  start('error')
  expect(received).toEqual(['fail {"status":-1,"message":"Request script falied."}'])
})

test.each([
  { address: 'data:text/javascript,steal()', runs: false },
  { address: 'http://edm.example/p.js', runs: false },
  { address: 'https://edm.example/p.js', runs: true },
])('a preview script from $address runs: $runs', ({ address, runs }) => {
  settings.getScriptUrl = address
  window.dispatchEvent(new Event('load'))
  expect(document.querySelectorAll('script')).toHaveLength(runs ? 1 : 0)
  const failure = 'fail {"status":-1,"message":"Request script falied."}'
  expect(received).toEqual(runs ? [] : [failure])
})

test('the document opens in the frame, with the settings of the app', () => {
  start()
  expect(frame().hasAttribute('sandbox')).toBe(false)
  expect(openedDocument).toEqual({ docId: '', docVersion: '', name: '', mount: frame() })
  expect(options.bar).toEqual(['print'])

  document.querySelector('script')!.remove()
  settings.getSandbox = 'allow-scripts'
  start()
  expect(frame().getAttribute('sandbox')).toBe('allow-scripts')
})

test('the app gets the results of the preview unchanged, except that videos are rejected', () => {
  start()
  options.finish({ docType: 'office' })
  options.finish({ docType: 'video', link: '/v' })
  options.fail({ status: 7, message: 'gone' })
  expect(received).toEqual([
    'finish {"docType":"office"}',
    'fail {"status":-101,"message":"Unsupport video preview."}',
    'fail {"status":7,"message":"gone"}',
  ])
})

test('a picture that fails to load is reported as a failure', () => {
  start()
  options.finish({ docType: 'image', link: '/gone.png' })
  image().dispatchEvent(new Event('error'))
  expect(received).toEqual(['fail {"status":-100,"message":"Load image failed."}'])
  expect(overlays()).toHaveLength(0)
})

test('a picture fits the window, zooms by wheel and double click, and is rebuilt once after several resizes', () => {
  start()
  options.finish({ docType: 'image', link: '/a.png' })
  expect(received).toEqual([])
  image().dispatchEvent(new Event('load'))
  expect(received).toEqual(['finish {"docType":"image","link":"/a.png"}'])
  // jsdom's window is 1024 × 768.
  const opened = 'translate(0px, 128px) scale(1)'
  expect(picture().style.width).toBe('1024px')
  expect(picture().style.transform).toBe(opened)

  const wheel = (deltaY: number) => {
    const event = new WheelEvent('wheel', { deltaY, cancelable: true, clientX: 0, clientY: 128 })
    overlays()[0].dispatchEvent(event)
  }
  for (let step = 0; step < 10; step++) wheel(-1)
  expect(Number(/scale\((.+)\)/.exec(picture().style.transform)![1])).toBeCloseTo(2)
  for (let step = 0; step < 12; step++) wheel(1)
  expect(picture().style.transform).toBe(opened)

  const click = (clientX: number, wait: number) => {
    vi.advanceTimersByTime(wait)
    picture().dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY: 128 }))
  }
  for (const [x, wait] of [
    [0, 0],
    [11, 500],
    [11, 501],
  ])
    click(x, wait)
  expect(picture().style.transform).toBe(opened)
  click(21, 500)
  expect(picture().style.transform).toContain('scale(2)')

  const before = overlays()[0]
  for (let time = 0; time < 5; time++) {
    window.dispatchEvent(new Event('resize'))
    vi.advanceTimersByTime(20)
  }
  vi.advanceTimersByTime(179)
  expect(overlays()[0]).toBe(before)
  vi.advanceTimersByTime(1)
  expect(overlays()).toHaveLength(1)
  expect(picture().style.transform).toBe(opened)
})
