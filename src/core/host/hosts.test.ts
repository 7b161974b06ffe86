/*
 * Runs the hosts against fakes of the two native bridges: `ZQ` for the messenger and `ZQEXT` for
 * the community app. `inApp` sets the user agent and makes the fake app answer inside the call
 * itself, while `read` moves a fake clock forward so that a read without an answer reaches its
 * timeout. Both bridge objects stay the same throughout, and a test that needs one of their
 * methods replaces it before calling the host.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { pushBackHandler } from '../state/backHandlers'
import { listenAppBus, onBusFontSize } from './appBus'
import { appHost, appPageHost } from './appHost'
import { browserHost } from './browserHost'
import { messengerHost } from './messengerHost'
import { fillSlots } from './slots'

interface Message {
  kind: string
  id: string
  data: { forbidden?: string }
}
/**
 * The tests set `callNativeMethod`; the imported code adds the other two to the same object.
 */
interface AppBridge {
  callNativeMethod: (kind: string, message: string, id: string) => void
  callbackFromNative: (id: string, status: string, data: unknown) => void
  handleListenerMessageFromNative: (id: string, type: string, data: unknown) => void
}

/**
 * `vi.hoisted` runs before the imports. `pexaHost` reads managers from the messenger's object
 * while its module loads, so setting these objects after the imports would be too late.
 */
const { ZQ, ZQEXT } = vi.hoisted(() => {
  const objects = { ZQ: { getStorage: () => {} } as Record<string, unknown>, ZQEXT: {} }
  Object.assign(window, objects)
  return { ...objects, ZQEXT: objects.ZQEXT as AppBridge }
})
const KEY = 'qz_app_common_fontsize_data'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** `answer` creates the app's response. Without it, the app never responds. */
function inApp(answer?: (message: Message) => unknown, system = 'Android'): void {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`${system} ZeforaApp Version:5`)
  ZQEXT.callNativeMethod = (kind, message, id) => {
    if (answer) ZQEXT.callbackFromNative(id, '', answer({ ...JSON.parse(message), kind, id }))
  }
}

async function read(host: typeof appHost) {
  const result = host.getAppStorage(KEY)
  // The read must start before the clock moves. The async variant also lets pending promises run,
  // so answered reads finish as well as those that time out.
  await vi.advanceTimersByTimeAsync(3000)
  return result
}

const neverResolve = () => new Promise(() => {})
test.each([
  {
    name: 'returns the parsed value',
    getStorage: async () => '{"a":1}',
    result: { ok: true, value: { a: 1 } },
  },
  {
    name: 'returns null if the key has no value, which the messenger reports as an error',
    // `tryHost` turns the rejection into `ok: false`, which still counts as an answer in time.
    getStorage: () => Promise.reject({}),
    result: { ok: true, value: null },
  },
  { name: 'fails after a timeout', getStorage: neverResolve, result: { ok: false } },
])('reading from the messenger $name', async ({ getStorage, result }) => {
  ZQ.getStorage = getStorage
  expect(await read(messengerHost)).toEqual(result)
})

test.each([
  { name: 'returns the value', answer: () => '3', result: { ok: true, value: 3 } },
  {
    name: 'returns null if there is no value',
    answer: () => 'null',
    result: { ok: true, value: null },
  },
  { name: 'fails after a timeout', answer: undefined, result: { ok: false } },
])('reading from the community app $name', async ({ answer, result }) => {
  inApp(answer)
  expect(await read(appHost)).toEqual(result)
})

test('responses of the app on an iPhone are decoded from Base64', async () => {
  // The text is Base64 of `{"a":"你"}`. The character takes three bytes in UTF-8, so reading each
  // byte as one character would fail here.
  inApp(() => 'eyJhIjoi5L2gIn0=', 'iPhone')
  expect(await read(appHost)).toEqual({ ok: true, value: { a: '你' } })
})

test('writing in a browser fails if the storage is full or the key is not allowed', async () => {
  expect(await browserHost.setAppStorage(KEY, 2)).toBe(true)
  expect(await read(browserHost)).toEqual({ ok: true, value: 2 })
  expect(await browserHost.setAppStorage('qz_app_other', 1)).toBe(false)
  // The methods of `localStorage` live on the prototype, so the spy goes there.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full')
  })
  expect(await browserHost.setAppStorage(KEY, 3)).toBe(false)
})

test('the first listener gets the last message that the app sent before, and then all new ones', () => {
  let listenerId = ''
  inApp(({ kind, id }) => {
    // Keeps the id of the subscription, because later messages have to arrive under it.
    if (kind === 'addEventListener') listenerId = id
  })
  listenAppBus()
  const send = (value: number) => {
    const message = JSON.stringify({ key: 'fontSize', value })
    ZQEXT.handleListenerMessageFromNative(listenerId, 'addEventListener', message)
  }
  send(2)
  send(4)
  const received: number[] = []
  // Of 2 and 4, sent while nobody listened, 4 is delivered. Then 5 arrives directly, and 1 comes
  // too late, after `stop`.
  const stop = onBusFontSize((value) => received.push(value))
  send(5)
  stop()
  send(1)
  expect(received).toEqual([4, 5])
})

test('the swipe-back gesture stays locked until the last overlay has closed', () => {
  const locks: unknown[] = []
  inApp(({ data }) => locks.push(data.forbidden))
  const releases = [pushBackHandler(() => {}), pushBackHandler(() => {})]
  for (const release of releases) release()
  // Two locks and two releases take the count through 1, 2, 1 and 0. Each step sends the state
  // again, and the gesture is free at 0.
  expect(locks).toEqual(['prohibited', 'prohibited', 'prohibited', 'none'])
})

test.each(['downloadFile', 'uploadFile'] as const)(
  '%s calls onError if the messenger rejects the call',
  async (method) => {
    // The fake runs no callback, so the single `onError` comes from `transfer` itself.
    ZQ[method] = () => Promise.reject({ errorCode: 1 })
    const onError = vi.fn()
    const transfer = {
      downloadFile: 'requestFileDownload',
      uploadFile: 'requestFileUpload',
    } as const
    await messengerHost[transfer[method]]({ url: '/qzmedia/a', filePath: 'a', onError })
    expect(onError).toHaveBeenCalledOnce()
  },
)

test.each([
  { agent: 'Android', host: browserHost, message: '请在社区App中上传附件' },
  { agent: 'Android ZeforaApp', host: appPageHost, message: '当前页面暂不支持上传' },
])('picking files in "$agent" shows the toast "$message"', async ({ agent, host, message }) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent)
  const toast = vi.fn()
  fillSlots({ showToastPopup: toast })
  expect(await host.pickFiles()).toEqual([])
  expect(toast).toHaveBeenCalledWith({ message })
})
