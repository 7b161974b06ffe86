/*
 * Wraps the messenger's native object `ZQ` in functions that can be called whether or not it
 * exists. Ordinary calls go through `call`, which uses `tryHost` to log a failure and return
 * undefined; uploads and downloads go through `transfer`, which also informs the caller's
 * callbacks. The file and audio managers are fetched once, when the module loads, so `ZQ` must be
 * in place by then. No method uses `this`, so other hosts can take single functions out of the
 * object.
 */
import { getCommonHeaders } from './commonHeaders'
import { hostLog } from './hostLog'
import { parseStored } from './localStorage'
import type { ChooseImageOptions, FileDownloadOptions, FileUploadOptions } from './types'
import { ZQ } from './zq'

type HostMethod = (argument?: unknown) => unknown

function logHostError(name: string, error: unknown): void {
  hostLog.error(name, error)
}

/** Calls a method of the native app. `ok: false`: it is missing or has failed. */
export async function tryHost(
  method: string,
  argument?: unknown,
  owner: Record<string, unknown> | undefined = ZQ,
  logName = method,
): Promise<{ ok: true; value: unknown } | { ok: false }> {
  // Without `ZQ` nothing is called or logged. If `ZQ` exists but the method doesn't, the call
  // below throws and ends in the `catch`.
  if (!ZQ) return { ok: false }
  try {
    // The `await` has to stay inside the `try`: otherwise a rejected promise would leave this
    // function as a rejection. Calling through `owner` also keeps `this` for the native method.
    return { ok: true, value: await (owner as Record<string, HostMethod>)[method](argument) }
  } catch (error) {
    logHostError(logName, error)
    return { ok: false }
  }
}

/**
 * Drops the difference between a failure and a method that returns nothing. Code that needs it
 * uses `tryHost`, as the messenger's `getAppStorage` does.
 */
async function call(...args: Parameters<typeof tryHost>): Promise<unknown> {
  const result = await tryHost(...args)
  return result.ok ? result.value : undefined
}

const FileSystemManager = ZQ?.getFileSystemManager?.() ?? {}
const audioManager = ZQ?.getBackgroundAudioManager?.() ?? {}

/** If the native app rejects the call, it runs no callback: this function then calls `onError`. */
async function transfer(
  method: string,
  { onProgress, onSuccess, onError }: FileDownloadOptions | FileUploadOptions,
  argument: object,
  logName = method,
): Promise<unknown> {
  // The native app calls all three without checking whether they exist.
  const callbacks = {
    onProgress: (progress: unknown) => onProgress?.(progress),
    onSuccess: (answer: unknown) => onSuccess?.(answer),
    onError: (error: unknown) => onError?.(error),
  }
  // The callbacks come last because the argument of `uploadFile` already contains the caller's
  // own, which may be missing.
  const result = await tryHost(method, { ...argument, ...callbacks }, ZQ, logName)
  if (result.ok) return result.value
  // The caller learns that the transfer has failed but not why: `tryHost` keeps the error to the
  // log.
  onError?.(undefined)
  return undefined
}

function initPexaUpdateManager(): void {
  const manager = ZQ?.getUpdateManager?.()
  manager?.onUpdateReady?.(() =>
    hostLog.info(
      'onUpdateReady success 监听Pexa码有版本更新事件。客户端主动触发下载，下载成功后回调',
    ),
  )
  manager?.onUpdateFailed?.(() => hostLog.info('onUpdateFailed pexa码下载失败'))
  manager?.onCheckForUpdate?.((value: unknown) => hostLog.info('onCheckForUpdate', value))
}

/** Failed calls are logged and return undefined. Only `getZQInfo` and `getDeviceInfo` reject. */
export const pexaHost = {
  getZQInfo: async () => (ZQ?.getZQInfo as HostMethod | undefined)?.(),
  initPexaUpdateManager,
  createAITextReader(options: unknown) {
    hostLog.info('createAITextReader')
    return call('createAITextReader', options)
  },
  hostLog,
  // The empty texts are defaults that `page` can replace; the two flags after it can't be changed
  // by the caller.
  openWebview: (page: { uri: string; title?: string; titleBarBgColor?: string }) =>
    call('openWebview', {
      title: '',
      titleBarBgColor: '',
      ...page,
      isPrivacyMode: true,
      isShowTitleBar: true,
    }),
  closeWebview: () => call('exitMiniProgram', undefined, ZQ, 'closeWebview'),
  // Builds the argument field by field, so other options don't reach the native app. In the
  // header, the caller's fields win over the common ones.
  downloadFile: (options: FileDownloadOptions) =>
    transfer('downloadFile', options, {
      url: options.url,
      method: options.method ?? 'get',
      header: { ...getCommonHeaders(), ...options.header },
      body: options.body ?? '',
      filePath: options.filePath ?? './download/',
      fileName: options.fileName ?? 'fileName',
      progress: 1,
    }),
  noCopy: (on: boolean) =>
    call('setVisualEffectOnCapture', { visualEffect: on ? 'hidden' : 'none' }),
  login: () => call('login'),
  async getZqPerformance() {
    const answer = (await call('getZqPerformance')) as { loadResource?: unknown } | undefined
    if (answer) hostLog.info('pexa性能getZqPerformance', answer.loadResource)
  },
  showToast: ({ title, duration = 1500 }: { title: string; duration?: number }) =>
    call('showToast', { title, duration }),
  showLoading: () => call('showLoading'),
  hideLoading: () => call('hideLoading'),
  setKeyboard: (mode: string) => call('setKeyboardMode', { mode }),
  offHorizontalScreen: () => call('offHorizontalScreen'),
  horizontalScreen: () => call('horizontalScreen'),
  makePhoneCall: (phoneNumber: string) => call('makePhoneCall', { phoneNumber }),
  // Stored as JSON, so the text `5` becomes `"5"` and is still text when `getStorage` parses it.
  setStorage: ({ key, data }: { key: string; data: unknown }) =>
    call('setStorage', { key, data: JSON.stringify(data) }),
  // A failed call gives null, like a key without a value, because `parseStored` turns undefined
  // into null.
  getStorage: async (key: string) => parseStored(await call('getStorage', { key })),
  removeStorage: (key: string) => call('removeStorage', { key }),
  clearStorage: () => call('clearStorage'),
  openDocument: (file: { filePath: string; fileType?: string }) =>
    call('openDocument', file, FileSystemManager),
  // The caller's options replace these defaults one by one: `pickFiles` passes `totalNum: 1` and
  // so gets 1 instead of 500.
  filePicker: (options: { totalNum?: number; pickerType?: string[] } = {}) =>
    call(
      'filePicker',
      {
        totalNum: 500,
        pickerType: ['media', 'file', 'audio'],
        selectedFile: [],
        sizeType: '',
        fileType: [],
        ...options,
      },
      FileSystemManager,
    ),
  deleteFile: (filePath: string) => call('deleteFile', { filePath }, FileSystemManager),
  FileSystemManager,
  audioManager,
  chooseMedia: (options: ChooseImageOptions = {}) =>
    call('chooseMedia', {
      count: 500,
      mediaType: ['image', 'video'],
      sourceType: ['album', 'camera'],
      maxDuration: 60,
      selectedFile: [],
      ...options,
    }),
  previewMedia: (options: { sources?: unknown[]; current?: number; showmenu?: boolean } = {}) =>
    call('previewMedia', { sources: [], current: 0, showmenu: false, ...options }),
  // Passes on all of the caller's options. `header` follows them so that the merged headers
  // replace the caller's, and `Content-Type` comes last to win over both sources.
  uploadFile: (options: FileUploadOptions) =>
    transfer(
      'uploadFile',
      options,
      {
        method: 'POST',
        formData: {},
        name: 'file',
        progress: 1,
        ...options,
        header: {
          ...getCommonHeaders(),
          ...options.header,
          'Content-Type': 'multipart/form-data',
        },
      },
      'uploadFileOperation',
    ),
  getAppBaseInfo: () => call('getAppBaseInfo'),
  getWindowInfo: () => call('getWindowInfo'),
  navigateToMiniProgram: (target: { zqId: string; path: string }) =>
    call('navigateToMiniProgram', target),
  zqNaviBack: () => call('navigateBack', undefined, ZQ, 'zqNaviBack'),
  getDeviceInfo: async () => (ZQ?.getDeviceInfo as HostMethod | undefined)?.(),
}

/**
 * A failure is logged as information and not passed on, so callers need no `catch`.
 */
export async function vibrate(): Promise<void> {
  try {
    await (ZQ?.vibrateShort as HostMethod | undefined)?.({ type: 'heavy' })
  } catch (error) {
    hostLog.info('vibrateShort-error', error)
  }
}
