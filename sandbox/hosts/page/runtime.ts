/*
 * Builds the object that the page gets as `ZQ`. Its functions stand in plain tables, and
 * `recorded` wraps them so that calls pass through `answer` under a name for which a fault can be
 * set. Functions that must return their value at once, such as the getters of the managers, use
 * `recordedSync` instead. The file system and the update manager are shared by the whole module,
 * whereas `createRuntime` makes its own audio manager.
 */
import { answer, faultOf, finish, record, refusal } from './calls'
import { addListener, removeListener } from './events'
import {
  cacheDir,
  copyFile,
  deleteFiles,
  filesDir,
  findFile,
  fullPath,
  pickFiles,
  sizeText,
} from './files'
import { hostFetch } from './network'
import { inApp } from './options'
import { packageOf } from './packages'
import { closeThisPage, openAddress, openPackagePage, openPlaceholder } from './pages'
import { storage } from './storage'
import {
  hideLoading,
  homeBarHeight,
  showLoading,
  showToast,
  statusBarHeight,
  turnPhone,
} from './surface'
import { downloadFile, uploadFile } from './transfers'
import { isApple, userAgent } from './userAgent'

// The arguments are different for each method.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Method = (...args: any[]) => unknown
type Methods = Record<string, Method>

/** Records all calls. Developers can make a method fail, never respond, or be missing. */
function recorded(methods: Methods, prefix = ''): Methods {
  // The wrappers go into a new object, so the original table stays complete. A missing method gets
  // no property at all, which lets pages that test for its existence notice. This is decided when
  // the table is wrapped, not at each call.
  const result: Methods = {}
  for (const name of Object.keys(methods)) {
    if (faultOf(prefix + name) === 'missing') continue
    // A single argument is recorded as it is, several as an array, and none as undefined. The
    // prefix keeps equal names of different managers apart, as in `fs.copyFile`.
    result[name] = (...args: unknown[]) =>
      answer(prefix + name, args.length > 1 ? args : args[0], () => methods[name](...args))
  }
  return result
}

/**
 * Returns the value directly, since callers of these functions can't wait for a promise as
 * `answer` returns it. The call is therefore recorded as done immediately, and no fault is looked
 * up.
 */
function recordedSync<T>(name: string, args: unknown, value: T): T {
  finish(record(name, args), 'done')
  return value
}

const size = async (path: string) => {
  const file = findFile(path)
  // As the function is async, this rejects its promise instead of throwing at the caller.
  if (!file) throw refusal(`no such file: ${path}`)
  return { size: file.size, filePath: fullPath(path) }
}

const fileSystem = recorded(
  {
    getFilesDir: () => filesDir,
    getCacheDir: () => cacheDir,
    getFileInfo: ({ filePath }) => size(filePath),
    copyFile: ({ srcPath, destPath }) => ({ filePath: copyFile(srcPath, destPath) }),
    deleteFile: ({ filePath }) => deleteFiles(filePath),
    deleteDir: ({ dirPath }) => deleteFiles(dirPath, true),
    openDocument: (options) => openPlaceholder('document', options),
    async filePicker({ totalNum = 1 }) {
      const files = await pickFiles('file', totalNum)
      // Both path fields contain the same path, as nothing is encrypted here. The extension is the
      // text after the last dot: `a.tar.gz` gives `gz`, and a name without a dot gives the whole
      // name.
      const fileList = files.map((file) => ({
        filePath: file.path,
        filePathEncrypt: file.path,
        fileName: file.name,
        fileSize: sizeText(file.size),
        extension: file.name.split('.').pop(),
        file: { path: file.path, name: file.name, size: file.size },
      }))
      return { fileList }
    },
  },
  'fs.',
)

function createAudioManager() {
  // All methods of the manager share this element, so a new `url` replaces the sound that is
  // playing.
  const audio = new Audio()
  const methods = recorded(
    {
      play: ({ url } = {}) => {
        // Without a `url` the current source continues from where it was paused. Setting `src`
        // again would start it from the beginning.
        if (url) audio.src = url
        return audio.play()
      },
      pause: () => audio.pause(),
      stop: () => audio.pause(),
    },
    'audio.',
  )
  return methods
}

function createTextReader() {
  return recorded(
    {
      // If the browser has no speech synthesis, `?.` also skips the argument, so the utterance's
      // constructor isn't called either. Readers aren't independent of each other: the window has
      // one queue for all of them.
      start: ({ text = '' } = {}) =>
        window.speechSynthesis?.speak(new SpeechSynthesisUtterance(text)),
      pause: () => window.speechSynthesis?.pause(),
      resume: () => window.speechSynthesis?.resume(),
      stop: () => window.speechSynthesis?.cancel(),
    },
    'reader.',
  )
}

/**
 * The listeners join those of `addEventListener`, under event types of their own. These three
 * functions aren't wrapped, so only the call that gets the manager is recorded.
 */
const updateManager = {
  onCheckForUpdate: (listen: Method) => addListener({ type: 'checkForUpdate', func: listen }),
  onUpdateReady: (listen: Method) => addListener({ type: 'updateReady', func: listen }),
  onUpdateFailed: (listen: Method) => addListener({ type: 'updateFailed', func: listen }),
}

function windowInfo() {
  // The browser measures in CSS pixels, so each length is multiplied by the ratio. A window of 390
  // × 844 at a ratio of 3 is reported as 1170 × 2532.
  const pixelRatio = window.devicePixelRatio || 1
  const { innerWidth, innerHeight } = window
  // In physical pixels. `safeArea` contains the height of the phone's bars at each edge.
  return {
    pixelRatio,
    windowWidth: innerWidth * pixelRatio,
    windowHeight: innerHeight * pixelRatio,
    statusBarHeight: statusBarHeight * pixelRatio,
    safeArea: {
      top: statusBarHeight * pixelRatio,
      bottom: homeBarHeight * pixelRatio,
      left: 0,
      right: 0,
    },
  }
}

/**
 * `getDeviceInfo` derives the platform from the first word, so the name must come before the
 * version: `iOS 17.4` gives `ios`.
 */
const system = isApple
  ? 'iOS 17.4'
  : /opencorvel/i.test(userAgent)
    ? 'OpenCorvel 5.0'
    : 'Android 14'

const methods: Methods = {
  fetch: hostFetch,
  getZQInfo: () => ({ version: '2.13.0', env: 'prod' }),
  getAppBaseInfo: () => ({
    appName: inApp ? 'ZeforaApp' : 'Velmora',
    version: inApp ? '5.6.0' : '7.32.0',
    language: 'zh-CN',
    host: { appId: 'S008848' },
  }),
  getDeviceInfo: () => ({
    deviceID: 'sandbox-phone-1',
    deviceModel: isApple ? 'iPhone 15' : 'Pixel 7',
    platform: system.split(' ')[0].toLowerCase(),
    system,
    foldStatus: 0,
  }),
  getWindowInfo: windowInfo,
  getZqPerformance: () => ({ loadResource: Math.round(performance.now()) }),
  login: () => ({ code: 'sandbox' }),
  getAuthCode: () => ({ code: 'sandbox' }),

  openWebview: ({ uri, title }) => openAddress(uri, title),
  // The ids of one package in different environments all open the same local package. Unknown ids
  // get a placeholder that displays the request.
  navigateToMiniProgram: ({ zqId, path }) => {
    const packageName = packageOf(zqId)
    if (packageName) openPackagePage(packageName, path)
    else openPlaceholder('miniProgram', { zqId, path })
  },
  exitMiniProgram: closeThisPage,
  navigateBack: closeThisPage,

  getStorage: ({ key }) => {
    const text = storage.get(key)
    // Only null counts as missing. An empty text is a valid stored value and is returned.
    if (text === null) throw refusal(`nothing stored under ${key}`)
    return text
  },
  // Values are kept as text, so a page that stores the number 5 reads back "5".
  setStorage: ({ key, data }) => storage.set(key, String(data)),
  removeStorage: ({ key }) => storage.remove(key),
  clearStorage: () => storage.clear(),

  showToast: ({ title, duration }) => showToast(title, duration),
  showLoading,
  hideLoading,
  // Functions that do nothing still have an entry, so that pages can call them and the calls are
  // recorded.
  setKeyboardMode: () => {},
  setVisualEffectOnCapture: () => {},
  vibrateShort: () => void navigator.vibrate?.(30),
  horizontalScreen: () => turnPhone(true),
  offHorizontalScreen: () => turnPhone(false),
  makePhoneCall: (options) => openPlaceholder('phoneCall', options),
  // Unlike its neighbours, this method gets its options as JSON text.
  openShareComponent: (text) => openPlaceholder('share', JSON.parse(text)),
  initTitleBarRight: () => {},

  async chooseMedia({ count = 1, mediaType = ['image'] }) {
    // Images win if both types are allowed: `['image', 'video']` asks for images.
    const files = await pickFiles(mediaType.includes('image') ? 'image' : 'video', count)
    // The files aren't measured. Each one is reported with this fixed size.
    const [width, height] = [1200, 900]
    return {
      tempFiles: files.map(({ path, size }) => ({ tempFilePath: path, size, width, height })),
    }
  },
  previewMedia: (options) => openPlaceholder('preview', options),
  playMedia: (options) => openPlaceholder('play', options),
  uploadFile,
  downloadFile,
  createAITextReader: createTextReader,
  addEventListener: addListener,
  removeEventListener: removeListener,
}

export function createRuntime(): Record<string, unknown> {
  // Created once per runtime, so that repeated calls of `getBackgroundAudioManager` control the
  // same sound.
  const audio = createAudioManager()
  return {
    ...recorded(methods),
    log: (entry: unknown) => recordedSync('log', entry, undefined),
    oxm: (...args: unknown[]) => recordedSync('oxm', args, undefined),
    getFileSystemManager: () => recordedSync('getFileSystemManager', undefined, fileSystem),
    getBackgroundAudioManager: () => recordedSync('getBackgroundAudioManager', undefined, audio),
    getUpdateManager: () => recordedSync('getUpdateManager', undefined, updateManager),
  }
}
