/*
 * Exchanges keyed messages with the community app over one shared channel. `listenAppBus` connects
 * `dispatchBusMessage` to the app, which passes each known message to the handlers of its key, or
 * keeps it until one registers. The `onBus...` functions add handlers and the `emitBus...`
 * functions send to the app. Emitting calls no handler in this page directly.
 */
import { stopOnUnmount } from '../state/stopOnUnmount'
import { callExtBridge, extBridge } from './extBridge'
import { logInfo } from './log'

export interface AudioMessage {
  attachmentId?: string
  url?: string
  download?: unknown
  status?: '' | 'play' | 'pause' | 'close'
  isFull?: boolean
  [more: string]: unknown
}
export interface VideoMessage {
  id: string
  [more: string]: unknown
}

interface BusValues {
  admin: boolean
  audio: AudioMessage
  video: VideoMessage
  darkMode: boolean
  darkModeSet: { darkModeSet: boolean; followSys: boolean }
  downloadFile: unknown
  fontSize: number
  pre_detail_data: unknown
  app_get_detail_info: unknown
  app_notice_update: string
  newFeature: { viewId?: string; newFeatureArr: string[] }
  open_pexa_page: unknown
  refresh: unknown
  videoOrientation: boolean
  back: unknown
  app_notice_close_pop: unknown
  router_to_page: string
  scrollListForbidden: boolean
}
type BusKey = keyof BusValues
/**
 * With `never` as parameter type, handlers for different value types fit in one map; the values
 * are cast when they are delivered.
 */
type Handler = (value: never) => void

/**
 * `satisfies` checks that each entry is a valid key, but not that the list is complete. A key
 * added to `BusValues` must be added here too, or its messages are dropped and its handlers never
 * registered.
 */
const appBusKeys: string[] = [
  'admin',
  'audio',
  'video',
  'darkMode',
  'darkModeSet',
  'downloadFile',
  'fontSize',
  'pre_detail_data',
  'app_get_detail_info',
  'app_notice_update',
  'newFeature',
  'open_pexa_page',
  'refresh',
  'videoOrientation',
  'back',
  'app_notice_close_pop',
  'router_to_page',
  'scrollListForbidden',
] satisfies BusKey[]

const handlers = new Map<string, Handler[]>()
/**
 * Holds one value per key, so a newer message replaces an older one: `darkMode` true, then false,
 * leaves false for the first handler.
 */
const undelivered = new Map<string, unknown>()

export function dispatchBusMessage(message: unknown): void {
  const { key = '', value } = (message ?? {}) as { key?: string; value?: unknown }
  const isKnown = appBusKeys.includes(key)
  logInfo('commonbus', { isKnown, key })
  if (!isKnown) return
  const listeners = handlers.get(key)
  if (!listeners?.length) undelivered.set(key, value)
  // The loop walks a copy, so a handler that is removed during delivery still gets this message.
  for (const handler of [...(listeners ?? [])]) handler(value as never)
}

function onBus<K extends BusKey>(key: K, handler: (value: BusValues[K]) => void) {
  if (!appBusKeys.includes(key)) {
    logInfo('注册commonbus方法key不存在', key)
    return () => {}
  }
  if (undelivered.has(key)) {
    const value = undelivered.get(key)
    // The first handler uses up the kept value, and later ones don't see it. Deleting it before
    // the call also keeps a handler that registers again from receiving it twice.
    undelivered.delete(key)
    // Runs before `onBus` returns, so the handler can't rely on having its stop function yet.
    handler(value as BusValues[K])
  }
  handlers.set(key, [...(handlers.get(key) ?? []), handler])
  return stopOnUnmount(() => {
    const remaining = [...(handlers.get(key) ?? [])]
    const place = remaining.indexOf(handler)
    // On a second stop `place` is -1, and without this check `splice` would remove the last
    // handler of the key instead.
    if (place >= 0) remaining.splice(place, 1)
    handlers.set(key, remaining)
  })
}

export const listenAppBus = () => callExtBridge('addEventListener', 'bus', dispatchBusMessage)

const on =
  <K extends BusKey>(key: K) =>
  (handler: (value: BusValues[K]) => void) =>
    onBus(key, handler)

/**
 * The PURE marks let a bundler drop the functions that a page doesn't import.
 */
export const onBusAdmin = /* @__PURE__ */ on('admin')
export const onBusAudio = /* @__PURE__ */ on('audio')
export const onBusVideo = /* @__PURE__ */ on('video')
export const onBusDarkMode = /* @__PURE__ */ on('darkMode')
export const onBusDarkModeSet = /* @__PURE__ */ on('darkModeSet')
export const onBusFontSize = /* @__PURE__ */ on('fontSize')
export const onBusPreDetailData = /* @__PURE__ */ on('pre_detail_data')
export const onBusNoticeUpdate = /* @__PURE__ */ on('app_notice_update')
export const onBusNewFeature = /* @__PURE__ */ on('newFeature')
export const onBusRefresh = /* @__PURE__ */ on('refresh')
export const onBusBack = /* @__PURE__ */ on('back')
export const onBusNoticeClosePop = /* @__PURE__ */ on('app_notice_close_pop')
export const onBusRouterToPage = /* @__PURE__ */ on('router_to_page')
export const onBusScrollListForbidden = /* @__PURE__ */ on('scrollListForbidden')

const emitter =
  <K extends BusKey>(key: K) =>
  (value: BusValues[K]) =>
    extBridge.eventEmit('bus', { key, value })

export const emitBusAdmin = /* @__PURE__ */ emitter('admin')
export const emitBusAudio = /* @__PURE__ */ emitter('audio')
export const emitBusVideo = /* @__PURE__ */ emitter('video')
export const emitBusDarkModeSet = /* @__PURE__ */ emitter('darkModeSet')
export const emitBusFontSize = /* @__PURE__ */ emitter('fontSize')
export const emitBusNewFeature = /* @__PURE__ */ emitter('newFeature')
export const emitBusVideoOrientation = /* @__PURE__ */ emitter('videoOrientation')
