/*
 * Carries calls from the page to the native app and brings the answers back. `callApp` stores a
 * resolver under a new callback id and sends the message through `ZQEXT`; the app answers by
 * calling `callbackFromNative` with that id. Messages for listeners arrive separately and may come
 * many times. The promise doesn't reject: whatever goes wrong in the call ends as `ok: false`.
 */
import { isApp, isIOS } from '../page/userAgent'
import { logError, logInfo } from './log'
import { parseNativeValue } from './nativeValue'

export type CallKind = 'eventEmit' | 'addEventListener'

interface AppObject {
  callNativeMethod?: (kind: CallKind, message: string, callBackId: string) => void
  callbackFromNative?: (callBackId: string, status: unknown, data: unknown) => void
  handleListenerMessageFromNative?: (callBackId: string, type: string, data: unknown) => void
}

/** `ok: false`: the call was not possible, failed or timed out. */
export type AppAnswer = { ok: true; value: unknown } | { ok: false }

/**
 * An `eventEmit` call whose name isn't in this list is refused before it reaches the app.
 */
const extEventNames = [
  'bus',
  'openWebview',
  'getStorage',
  'setStorage',
  'removeStorage',
  'share',
  'downloadFile',
  'cropper',
  'upgradeApp',
  'previewImage',
  'initGetAllCatch',
  'copyfiletozq',
  'showToast',
  'showInput',
  'setVisualEffectOnCapture',
  'forbiddenSwipeExitPage',
  'convertHeicToJpg',
]

const NO_ANSWER: AppAnswer = { ok: false }
export const DEFAULT_TIMEOUT = 3000

/**
 * An entry here lasts until its call settles. One in `listeners` stays after that, even after a
 * timeout, so that later messages still arrive.
 */
const pending = new Map<string, (answer: AppAnswer) => void>()
const listeners = new Map<string, (value: unknown) => void>()
let busListenerId = ''
let callCount = 0

/** On iOS the app sends its data as text in Base64. */
function decode(data: unknown): unknown {
  if (!isIOS()) return data
  if (typeof data !== 'string' || !data) return ''
  try {
    // `atob` yields one character per byte, so the bytes must still be decoded as UTF-8: '5Lit'
    // gives the bytes E4 B8 AD, which become '中'.
    const bytes = Uint8Array.from(window.atob(data), (letter) => letter.charCodeAt(0))
    return new TextDecoder().decode(bytes)
  } catch {
    logInfo('iosbase64转换失败')
    return data
  }
}

const bridgeWindow = window as { ZQEXT?: AppObject }
bridgeWindow.ZQEXT ??= {}
// Assigns into the existing object, so that a `callNativeMethod` already placed there by the app
// survives.
Object.assign(bridgeWindow.ZQEXT, {
  callbackFromNative(callBackId, _status, data) {
    // An answer after the timeout finds no entry and is ignored. The status isn't read, so any
    // answer in time counts as `ok: true`.
    pending.get(callBackId)?.({ ok: true, value: parseNativeValue(decode(data)) })
  },
  handleListenerMessageFromNative(callBackId, type, data) {
    if (type === 'addEventListener') listeners.get(callBackId)?.(parseNativeValue(decode(data)))
  },
} satisfies AppObject)

function mayCall(kind: CallKind, eventName: string): boolean {
  if (!isApp()) return false
  // Allows one bus listener per page; a second would handle each message twice.
  if (kind === 'addEventListener' && eventName === 'bus' && busListenerId) {
    logInfo('通信总线已经注册')
    return false
  }
  if (kind === 'eventEmit' && !extEventNames.includes(eventName)) {
    logInfo('请注册事件名', eventName)
    return false
  }
  return true
}

export function callApp(
  kind: CallKind,
  eventName: string,
  data: unknown,
  timeout = DEFAULT_TIMEOUT,
): Promise<AppAnswer> {
  if (!mayCall(kind, eventName)) return Promise.resolve(NO_ANSWER)
  // The counter keeps ids distinct when the same event is called again: a first call for
  // `getStorage` gets `callBackId_eventEmit_getStorage_1`.
  const callBackId = `callBackId_${kind}_${eventName}_${++callCount}`
  const message: Record<string, unknown> = { eventName, callBackId }
  // A function can't be sent as JSON, so it stays here and the app gets only the id.
  if (kind === 'addEventListener' && typeof data === 'function') {
    if (eventName === 'bus') busListenerId = callBackId
    listeners.set(callBackId, data as (value: unknown) => void)
  } else message.data = data

  return new Promise((resolve) => {
    let timer = 0
    const settle = (answer: AppAnswer) => {
      window.clearTimeout(timer)
      pending.delete(callBackId)
      resolve(answer)
    }
    // Must come before the native call, because the app may answer while that call is still
    // running.
    pending.set(callBackId, settle)
    try {
      const { ZQEXT } = bridgeWindow
      if (!ZQEXT?.callNativeMethod) {
        logInfo('the app offers no extension call', eventName)
        settle(NO_ANSWER)
        return
      }
      ZQEXT.callNativeMethod(kind, JSON.stringify(message), callBackId)
      // Starts no timer if the answer is already in. A `timeout` of 0 waits without limit.
      if (timeout > 0 && pending.has(callBackId)) {
        timer = window.setTimeout(() => {
          logInfo('原生请求接口超时，3秒后自动执行callback', eventName)
          settle(NO_ANSWER)
        }, timeout)
      }
    } catch (error) {
      logError('extBridge', error)
      listeners.delete(callBackId)
      settle(NO_ANSWER)
    }
  })
}
