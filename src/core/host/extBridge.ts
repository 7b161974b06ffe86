import { askApp, type CallKind, DEFAULT_TIMEOUT } from '#askApp'
import { setSwipeLock } from '../state/backHandlers'
import { logInfo } from './log'
import type { StorageOptions } from './types'

export { askApp }

/** The app's answer, or nothing. */
export async function callExtBridge(
  kind: CallKind,
  eventName: string,
  data?: unknown,
  timeout?: number,
): Promise<unknown> {
  const answer = await askApp(kind, eventName, data, timeout)
  return answer.ok ? answer.value : undefined
}

const emit = (eventName: string, data: unknown, timeout?: number) =>
  callExtBridge('eventEmit', eventName, data, timeout)

/** The community app's own services. Outside of it every call resolves with nothing. */
export const extBridge = {
  eventEmit: emit,
  openWebview: (page: 'webPage' | 'qz' | 'pexa', data: object) =>
    emit('openWebview', { page, data }),
  getStorage: (key: string, predicates: StorageOptions = { timeout: DEFAULT_TIMEOUT }) =>
    emit('getStorage', { key, predicates }, predicates.timeout),
  setStorage: ({ key, data }: { key: string; data: unknown }) =>
    emit('setStorage', { key, value: data }),
  removeStorage: (key: string, predicates: StorageOptions = {}) =>
    emit('removeStorage', { key, predicates }),
  share: (data: object) => emit('share', data),
  upgradeApp: (options: { isForce: boolean }) => emit('upgradeApp', options),
  showToast: (toast: { message: string; duration?: number; showMode?: number }) =>
    emit('showToast', toast),
  showInput: (isShowInput: boolean) => emit('showInput', { isShowInput }),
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

// These wait for the user or for a long piece of work, so they have no time limit.
export const downloadFileByApp = (data: { filePath: string; fileName: string; fileType: 0 | 1 }) =>
  emit('downloadFile', data, 0)
export const cropImage = (data: object) => emit('cropper', data, 0)
export const convertHeicToJpg = (data: { tempFilePath: string; targetFilePath: string }) =>
  emit('convertHeicToJpg', data, 0)

let swipeLocks = 0

/** Counts who needs the lock: the gesture comes back when the last of them lets go. */
export function forbidSwipeBack(on: boolean): void {
  swipeLocks = Math.max(0, swipeLocks + (on ? 1 : -1))
  const forbidden = swipeLocks > 0 ? 'prohibited' : 'none'
  logInfo('forbiddenSwipeExitPage', { count: swipeLocks, on, forbidden })
  emit('forbiddenSwipeExitPage', { forbidden })
}
setSwipeLock(forbidSwipeBack)
