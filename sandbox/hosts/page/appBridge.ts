/*
 * Simulates the app's side of the bridge that pages call. A request reaches `callNativeMethod` as
 * JSON text, its handler in `events` runs inside `answer`, which records it and applies faults,
 * and the result goes back under the same callback id. Changes that concern several pages are
 * stored and then sent with `broadcast`, while `sendBusMessage` delivers a message to the listener
 * that this page registered.
 */
import { type Predicates, readAppStorage, removeAppStorage, writeAppStorage } from './appStorage'
import { answer, faultOf, finish, record } from './calls'
import { addFile, copyFile, fileName, findFile, pickFiles } from './files'
import { kind } from './options'
import { packageOf } from './packages'
import {
  allPages,
  closeThisPage,
  onClose,
  openAddress,
  openPackagePage,
  openPlaceholder,
} from './pages'
import { showToast, turnPhone } from './surface'
import { postFile } from './transfers'
import { isApple } from './userAgent'

// The payload is different for each event.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Payload = any

/**
 * Shared by both sides: `createAppBridge` provides the first method, and the other two are looked
 * up on the object at the time of each call, so they may be assigned later.
 */
interface ExtBridge {
  callNativeMethod?: (kind: string, message: string, callbackId: string) => void
  callbackFromNative?: (callbackId: string, status: string, data: unknown) => void
  handleListenerMessageFromNative?: (callbackId: string, type: string, data: unknown) => void
}

/** The app sends values as JSON text, on iPhones encoded in Base64. */
function toWire(value: unknown): string {
  // `JSON.stringify(undefined)` returns no text at all, so the word itself is sent.
  const text = value === undefined ? 'undefined' : JSON.stringify(value)
  if (!isApple) return text
  // `btoa` rejects characters above 255. Encoding as UTF-8 first turns Chinese text into bytes
  // that it accepts.
  return btoa(String.fromCharCode(...Array.from(new TextEncoder().encode(text))))
}

const broadcast = (key: string, value: unknown) => {
  for (const page of allPages()) page.__host?.bus(key, value)
}

const backDataPrefix = 'qz_app_pre_callback_id_'
/**
 * Storage keys of this page's results. When it closes, the app notifies all pages, and the one that
 * opened it reads the result.
 */
const resultKeys: string[] = []
onClose(() => {
  // `splice(0)` empties the list while returning its keys, so each result is announced once. The
  // message carries only the key, not the value.
  for (const key of resultKeys.splice(0)) broadcast('app_notice_update', key)
})

const cachedRequests: Record<string, string> = {
  qz_app_api_user_info_data: '/qzperson/app/user/v1/users/info',
  qz_app_api_config_data: '/qzapi/app/user/v1/configuration',
}

/**
 * The keys in `cachedRequests` come from the server on each read, ignoring predicates and anything
 * stored under them.
 */
async function cachedValue(key: string, predicates?: Predicates): Promise<unknown> {
  const address = cachedRequests[key]
  if (!address) return readAppStorage(key, predicates)
  const response = await fetch(address)
  return response.json()
}

async function appCaches({ cacheKeys = {} }: Payload) {
  const entries = await Promise.all(
    Object.keys(cacheKeys).map(async (key) => {
      // A failed read counts as a missing value. Without this, one rejection would lose all the
      // other entries.
      const value = await cachedValue(key).catch(() => null)
      return [key, value] as const
    }),
  )
  const filled = Object.fromEntries(entries.filter(([, value]) => value !== null))
  return { cacheKeys: filled, env: 'prod', baseUrl: window.location.origin }
}

/**
 * The order matters: a web page wins over everything, then a known `zqId`, then the basic mode by
 * name. Anything else gets a placeholder that shows the data.
 */
function openPage({ page, data }: Payload): void {
  const replace = data?.routerType === 'replace'
  const packageName = packageOf(data?.zqId)
  if (page === 'webPage') openAddress(data.url, data.title, replace)
  else if (packageName) openPackagePage(packageName, data.path, replace)
  else if (data?.name === 'baseMode') openPackagePage('index', '/basicMode', replace)
  else openPlaceholder(data?.name ?? 'miniProgram', data)
}

export async function cropPicture({ serverUrl }: Payload) {
  const [photo] = await pickFiles('image', 1)
  if (!photo) return { status: '1', data: null }
  const text = serverUrl ? await postFile({ url: serverUrl, filePath: photo.path }) : '{}'
  const { data } = JSON.parse(text)
  // The server may respond with an object or with a bare id: `{"data":"a1"}` becomes `{ id: 'a1',
  // localPath }`. Without a `serverUrl` nothing is uploaded and the id is undefined.
  const details = data && typeof data === 'object' ? data : { id: data }
  return { status: '0', data: { ...details, localPath: photo.path } }
}

/**
 * Only the name changes; the new entry refers to the same content. `/x/IMG.heic` with the target
 * `/y` becomes `/y/IMG.jpg`. An unknown file results in null.
 */
function toJpeg({ tempFilePath, targetFilePath }: Payload) {
  const file = findFile(tempFilePath)
  if (!file) return null
  const name = fileName(tempFilePath).replace(/\.\w+$/, '.jpg')
  return { tempFilePath: addFile(`${targetFilePath}/${name}`, file), size: file.size }
}

const player = new Audio()

export function playFile(url?: string): void {
  if (url) {
    // `src` reads back as an absolute URL, so only the end is compared. Setting it again would
    // restart a paused recording from the beginning.
    if (!player.src.endsWith(url)) player.src = url
    // `play` rejects if the browser blocks it or a pause interrupts it, neither of which matters
    // here.
    player.play().catch(() => {})
  } else player.pause()
}

function playAudio(event: Payload): void {
  // Every status other than `play` pauses.
  playFile(event.status === 'play' ? event.url : undefined)
  broadcast('audio', event)
}

/**
 * Pages follow the upload only through these messages: status 1 while it runs, 2 with the new
 * `uuid` when done, 3 after any failure, including a response that isn't JSON.
 */
async function uploadVideo({ id, localPath }: Payload): Promise<void> {
  const report = (state: object) => broadcast('video', { id, ...state })
  report({ status: 1, progress: 10 })
  try {
    const url = '/qzmedia/app/user/v1/attachments/video/upload'
    const { data } = JSON.parse(await postFile({ url, filePath: localPath, timeout: 600_000 }))
    report({ status: 2, progress: 100, uuid: data.id })
  } catch {
    report({ status: 3 })
  }
}

const busActions: Record<string, (value: Payload) => void> = {
  admin: (value) => broadcast('admin', value),
  fontSize: (value) => {
    // Stored before the broadcast, so a page that reads the setting in response finds the new
    // value.
    writeAppStorage('qz_app_common_fontsize_data', value)
    broadcast('fontSize', value)
  },
  // Separates the user's choice from its effect. On a dark system, `{ darkModeSet: false,
  // followSys: true }` gives `darkMode: true`. Pages get both, as two messages.
  darkModeSet: ({ darkModeSet, followSys }) => {
    const system = window.matchMedia('(prefers-color-scheme: dark)').matches
    const darkMode = followSys ? system : Boolean(darkModeSet)
    writeAppStorage('qz_app_common_darkmode_data', { darkMode, darkModeSet, followSys })
    broadcast('darkModeSet', { darkModeSet, followSys })
    broadcast('darkMode', darkMode)
  },
  newFeature: (value) => {
    writeAppStorage('qz_app_new_feature_data', value.newFeatureArr)
    broadcast('newFeature', value)
  },
  audio: playAudio,
  // Starts the upload without waiting, so the bus call is answered at once. Other types are
  // ignored.
  video: (value) => void (value?.type === 'upload' && uploadVideo(value)),
  videoOrientation: turnPhone,
}

let backLocked = false

const events: Record<string, (data: Payload) => unknown> = {
  bus: ({ key, value }) => busActions[key]?.(value),
  openWebview: openPage,
  getStorage: ({ key, predicates }) => cachedValue(key, predicates),
  setStorage: ({ key, value }) => {
    writeAppStorage(key, value)
    // Remembered until this page closes, when `onClose` announces it.
    if (key.startsWith(backDataPrefix)) resultKeys.push(key)
    return true
  },
  removeStorage: ({ key, predicates }) => removeAppStorage(key, predicates),
  initGetAllCatch: appCaches,
  showToast: ({ message, duration }) => showToast(message, duration),
  share: (data) => openPlaceholder('share', data),
  downloadFile: ({ fileName: name }) => showToast(`已保存：${name}`),
  cropper: cropPicture,
  convertHeicToJpg: toJpeg,
  copyfiletozq: ({ srcFilePath, targetFilePath, targetFileName }) =>
    copyFile(srcFilePath, `${targetFilePath}/${targetFileName}`),
  forbiddenSwipeExitPage: ({ forbidden }) => {
    // Any value other than `prohibited` unlocks the back button again.
    backLocked = forbidden === 'prohibited'
  },
  upgradeApp: () => showToast('已是最新版本'),
  previewImage: () => {},
  showInput: () => {},
  setVisualEffectOnCapture: () => {},
}

/**
 * Holds a single callback id, so a later registration replaces the earlier one.
 */
let busListener = ''

function callNativeMethod(callKind: string, text: string, callbackId: string): void {
  const { eventName, data } = JSON.parse(text) as { eventName: string; data: unknown }
  const reply = (value?: unknown) =>
    bridge.callbackFromNative?.(callbackId, 'success', toWire(value))
  if (callKind === 'addEventListener') {
    busListener = callbackId
    finish(record('ext:addEventListener', { eventName }), 'done')
    // Responds in a later task, after the page's call has returned, as for the other events.
    setTimeout(() => reply())
    return
  }
  // The app also responds if a call fails: with false to a write, otherwise without a value.
  const refused = /^(set|remove)Storage$/.test(eventName) ? false : undefined
  // An event without a handler still succeeds, with no value. Under the fault `silent` the promise
  // never settles, so no reply is sent.
  answer(`ext:${eventName}`, data, () => events[eventName]?.(data)).then(reply, () =>
    reply(refused),
  )
}

const bridge: ExtBridge = {}

export function createAppBridge(): ExtBridge {
  // With this fault, the page finds a bridge that lacks the method.
  if (faultOf('ext:callNativeMethod') !== 'missing') bridge.callNativeMethod = callNativeMethod
  return bridge
}

export function sendBusMessage(key: string, value: unknown): void {
  if (kind !== 'app' || !busListener) return
  const message = toWire({ key, value })
  bridge.handleListenerMessageFromNative?.(busListener, 'addEventListener', message)
}

export function pressBack(): void {
  // A page that locked the back button is told about the press and decides itself what to do.
  if (backLocked) sendBusMessage('back', '')
  else closeThisPage()
}
