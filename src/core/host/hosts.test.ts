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
interface AppBridge {
  callNativeMethod: (kind: string, message: string, id: string) => void
  callbackFromNative: (id: string, status: string, data: unknown) => void
  handleListenerMessageFromNative: (id: string, type: string, data: unknown) => void
}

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

/** `answer` gives what the app sends back; without one it stays silent. */
function inApp(answer?: (message: Message) => unknown, system = 'Android'): void {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`${system} ZeforaApp Version:5`)
  ZQEXT.callNativeMethod = (kind, message, id) => {
    if (answer) ZQEXT.callbackFromNative(id, '', answer({ ...JSON.parse(message), kind, id }))
  }
}

async function read(host: typeof appHost) {
  const result = host.getAppStorage(KEY)
  await vi.advanceTimersByTimeAsync(3000)
  return result
}

const silence = () => new Promise(() => {})
test.each([
  { name: 'stored text', getStorage: async () => '{"a":1}', result: { ok: true, value: { a: 1 } } },
  { name: 'a refusal', getStorage: () => Promise.reject({}), result: { ok: true, value: null } },
  { name: 'silence', getStorage: silence, result: { ok: false } },
])('the messenger answers a read with $name', async ({ getStorage, result }) => {
  ZQ.getStorage = getStorage
  expect(await read(messengerHost)).toEqual(result)
})

test.each([
  { name: 'a value', answer: () => '3', result: { ok: true, value: 3 } },
  { name: 'nothing', answer: () => 'null', result: { ok: true, value: null } },
  { name: 'silence', answer: undefined, result: { ok: false } },
])('the community app answers a read with $name', async ({ answer, result }) => {
  inApp(answer)
  expect(await read(appHost)).toEqual(result)
})

test("an iPhone's app packs its answers", async () => {
  inApp(() => 'eyJhIjoi5L2gIn0=', 'iPhone')
  expect(await read(appHost)).toEqual({ ok: true, value: { a: '你' } })
})

test('a full browser storage says so, and keys of others are left alone', async () => {
  expect(await browserHost.setAppStorage(KEY, 2)).toBe(true)
  expect(await read(browserHost)).toEqual({ ok: true, value: 2 })
  expect(await browserHost.setAppStorage('qz_app_other', 1)).toBe(false)
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full')
  })
  expect(await browserHost.setAppStorage(KEY, 3)).toBe(false)
})

test('a bus message waits for its first listener; only the last of a kind counts', () => {
  let line = ''
  inApp(({ kind, id }) => {
    if (kind === 'addEventListener') line = id
  })
  listenAppBus()
  const say = (value: number) => {
    const message = JSON.stringify({ key: 'fontSize', value })
    ZQEXT.handleListenerMessageFromNative(line, 'addEventListener', message)
  }
  say(2)
  say(4)
  const heard: number[] = []
  const stop = onBusFontSize((value) => heard.push(value))
  say(5)
  stop()
  say(1)
  expect(heard).toEqual([4, 5])
})

test('the swipe-back gesture stays locked until the last overlay has closed', () => {
  const said: unknown[] = []
  inApp(({ data }) => said.push(data.forbidden))
  const releases = [pushBackHandler(() => {}), pushBackHandler(() => {})]
  for (const release of releases) release()
  expect(said).toEqual(['prohibited', 'prohibited', 'prohibited', 'none'])
})

test.each(['downloadFile', 'uploadFile'] as const)(
  'whoever waits for %s hears that the host refused it',
  async (method) => {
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
  { agent: 'Android', host: browserHost, said: '请在社区App中上传附件' },
  { agent: 'Android ZeforaApp', host: appPageHost, said: '当前页面暂不支持上传' },
])('pages in $agent that pick no files say "$said"', async ({ agent, host, said }) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent)
  const toast = vi.fn()
  fillSlots({ showToastPopup: toast })
  expect(await host.pickFiles()).toEqual([])
  expect(toast).toHaveBeenCalledWith({ message: said })
})
