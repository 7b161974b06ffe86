import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { sentEvents, startClient } from '../testing/startClient'
import type { ErrorRecord } from './errorRecord'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
  document.body.innerHTML = ''
})

async function watchErrors(config: object = {}) {
  const client = await startClient({ supports: ['error', 'manualError'], ...config })
  client.xqa('trackPageView', 'P1')
  await vi.advanceTimersByTimeAsync(1000)
  const reported = async () => {
    await vi.advanceTimersByTimeAsync(11000)
    return sentEvents('pst').reduce<ErrorRecord[]>(
      (all, { items }) => all.concat(items[0].errorList),
      [],
    )
  }
  return { client, reported }
}

const fail = (message: string) => {
  const error = new Error(message)
  window.dispatchEvent(new ErrorEvent('error', { message, error, filename: 'a.js', lineno: 3 }))
}
const reject = (reason: unknown) =>
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason }))

test('equal errors count once per page view', async () => {
  const { client, reported } = await watchErrors()
  const error = new Error('broken')
  const throwIt = () => window.dispatchEvent(new ErrorEvent('error', { message: 'broken', error }))
  throwIt()
  throwIt()
  client.xqa('trackPageView', 'P2')
  throwIt()
  const errors = await reported()
  expect(errors.map(({ n, message, pageCode }) => [n, message, pageCode])).toEqual([
    ['js', 'broken', 'P1'],
    ['js', 'broken', 'P2'],
  ])
  expect(errors[0].msg).toContain('errors.test.ts')
})

test('errors on the first page are reported even if its page view is automatic', async () => {
  await startClient({ supports: ['error'], autoTrack: true })
  fail('early')
  await vi.advanceTimersByTimeAsync(11000)
  expect(sentEvents('pst')[0]?.items[0].errorList).toMatchObject([{ message: 'early' }])
})

test('failed files and unhandled rejections are reported', async () => {
  const { reported } = await watchErrors()
  document.body.innerHTML = '<div><img></div><script></script>'
  const image = document.querySelector('img')!
  Object.defineProperty(image, 'currentSrc', { value: 'https://a.example/x.png' })
  image.dispatchEvent(new Event('error'))
  document.querySelector('script')!.dispatchEvent(new Event('error'))
  reject('no luck')
  fail('broken')
  expect(await reported()).toMatchObject([
    {
      n: 'resource',
      method: 'GET',
      message: 'Failed to load resource: html>body>div>img at https://a.example/x.png',
      data: { resourceUrl: 'https://a.example/x.png', target: 'img' },
    },
    { n: 'unhandledrejection', message: 'Uncaught (in promise) no luck' },
    { n: 'js', message: 'broken', data: { resourceUrl: 'a.js', line: 3 } },
  ])
})

test("errors of the framework are reported after the page's own handler has run", async () => {
  const errorHandler = vi.fn()
  const config = { errorHandler }
  document.body.innerHTML = '<div id="app"></div>'
  Object.assign(document.getElementById('app')!, { __vue_app__: { config } })
  const { reported } = await watchErrors()
  config.errorHandler(new Error('in a component'), null, 'render')
  expect(errorHandler).toHaveBeenCalledWith(new Error('in a component'), null, 'render')
  expect(await reported()).toMatchObject([{ n: 'framework', message: 'in a component' }])
})

test('console errors are reported only if the settings ask for it', async () => {
  const page = vi.mocked(console.error)
  const { reported } = await watchErrors({ isError: 2 })
  console.error('count', 3)
  expect(page).toHaveBeenCalledWith('count', 3)
  expect(await reported()).toMatchObject([
    {
      n: 'console',
      message: 'Console Error arguments[0]: count\nConsole Error arguments[1]: 3',
    },
  ])
  const quiet = await watchErrors()
  console.error('count', 3)
  expect(await quiet.reported()).toEqual([])
})

test("errors that the page reports are sent at once, without the SDK's stack frames", async () => {
  const { client } = await watchErrors()
  const callFromPage = () => client.xqa('trackException', 'sold out', { extra: { id: 1 } })
  callFromPage()
  await vi.advanceTimersByTimeAsync(600)
  const [record] = sentEvents('pst').pop()!.items[0].errorList as ErrorRecord[]
  expect(record).toMatchObject({ n: 'js', message: 'sold out', extra: '{"id":1}' })
  const [heading, firstFrame] = record.stack!.split('\n')
  expect(heading).toBe('Error: sold out')
  expect(firstFrame).toContain('callFromPage')
})
