/*
 * Wraps `callApp` in named functions, one for each service of the community app, so that event
 * names and the shape of their data stay in one place. Nearly everything passes through `emit` and
 * `callExtBridge`, which reduce the answer to its plain value.
 */
import { type CallKind, callApp, DEFAULT_TIMEOUT } from '#callApp'
import type { CropRequest, StorageOptions } from './types'

export { callApp }

/**
 * A failed call and an answer without a value both give undefined. Code that must tell them apart,
 * as storage does, should use `callApp` and check `ok`.
 */
export async function callExtBridge(
  kind: CallKind,
  eventName: string,
  data?: unknown,
  timeout?: number,
): Promise<unknown> {
  const answer = await callApp(kind, eventName, data, timeout)
  return answer.ok ? answer.value : undefined
}

const emit = (eventName: string, data: unknown, timeout?: number) =>
  callExtBridge('eventEmit', eventName, data, timeout)

/** Services of the community app. Outside the app every call resolves with undefined. */
export const extBridge = {
  eventEmit: emit,
  openWebview: (page: 'webPage' | 'qz' | 'pexa', data: object) =>
    emit('openWebview', { page, data }),
  // The timeout serves twice: it goes to the app within `predicates` and also limits the wait
  // here.
  getStorage: (key: string, predicates: StorageOptions = { timeout: DEFAULT_TIMEOUT }) =>
    emit('getStorage', { key, predicates }, predicates.timeout),
  // The caller's `data` is sent under the name `value`, which `setStorage` messages use.
  setStorage: ({ key, data }: { key: string; data: unknown }) =>
    emit('setStorage', { key, value: data }),
  removeStorage: (key: string, predicates: StorageOptions = {}) =>
    emit('removeStorage', { key, predicates }),
  share: (data: object) => emit('share', data),
  upgradeApp: (options: { isForce: boolean }) => emit('upgradeApp', options),
  showToast: (toast: { message: string; duration?: number; showMode?: number }) =>
    emit('showToast', toast),
  showInput: (isShowInput: boolean) => emit('showInput', { isShowInput }),
  // The app expects words instead of a boolean: true becomes 'prohibited' and false 'none'.
  forbidSwipeBack: (on: boolean) =>
    emit('forbiddenSwipeExitPage', { forbidden: on ? 'prohibited' : 'none' }),
  setVisualEffectOnCapture: (visualEffect: 'hidden' | 'none') =>
    emit('setVisualEffectOnCapture', { visualEffect }),
}

export const notifyImagePreview = (isPreviewImage: boolean) =>
  emit('previewImage', { isPreviewImage })
export const requestAppCaches = (data: object) => emit('initGetAllCatch', data)
export const copyFileForHost = (data: {
  srcFilePath: string
  targetFilePath: string
  targetFileName: string
}) => emit('copyfiletozq', data)

// No timeout: these wait for the user or for a long operation.
export const downloadFileByApp = (data: { filePath: string; fileName: string; fileType: 0 | 1 }) =>
  emit('downloadFile', data, 0)
/**
 * The 0 must be given explicitly. Left out, the default of 3000 ms would apply, and a user who
 * crops for five seconds would lose the result.
 */
export const cropImage = (data: CropRequest) => emit('cropper', data, 0)
export const convertHeicToJpg = (data: { tempFilePath: string; targetFilePath: string }) =>
  emit('convertHeicToJpg', data, 0)
