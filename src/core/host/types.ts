import type { LoadingOptions, ShareData, ToastOptions } from './slots'

/** `ok: false`: reading failed or timed out. A key without a value gives null. */
export type StorageRead = { ok: true; value: unknown } | { ok: false }

/** Options of the community app's storage. They have no effect in the messenger and in browsers. */
export interface StorageOptions {
  /** Milliseconds; 3000 if missing. 0: no timeout. */
  timeout?: number
  [predicate: string]: unknown
}

export interface PickedFile {
  filePath: string
  fileName?: string
  extension?: string
  fileSize?: string | number
  filePathEncrypt?: string
  file?: { path?: string; [more: string]: unknown }
  [more: string]: unknown
}

export interface MediaFile {
  tempFilePath: string
  /** Bytes. */
  size: number
  width?: number
  height?: number
  [more: string]: unknown
}

export interface ChooseImageOptions {
  count?: number
  sourceType?: ('album' | 'camera')[]
  mediaType?: ('image' | 'video')[]
}

export interface PickFilesOptions {
  totalNum?: number
  pickerType?: string[]
}

export interface CropRequest {
  /** The cropped picture is uploaded to this URL. */
  serverUrl: string
  /** If missing, the user picks a picture. */
  imgUrl?: string
  camera?: boolean
  shape: 'rect' | 'round'
  aspectRatio?: string
  forceDark?: boolean
  title?: string
}

export interface TransferCallbacks {
  onProgress?: (progress: unknown) => void
  onSuccess?: (answer: unknown) => void
  onError?: (error: unknown) => void
}

export interface FileUploadOptions extends TransferCallbacks {
  url: string
  filePath: string
  method?: string
  formData?: Record<string, unknown>
  fileName?: string
  name?: string
  header?: Record<string, unknown>
  timeout?: number
  progress?: number
}

export interface FileDownloadOptions extends TransferCallbacks {
  url: string
  filePath?: string
  fileName?: string
  /** The original file name, which older versions of the community app show to the user. */
  title?: string
  /** Bytes. */
  size?: number
  /** Only older versions of the community app report this. */
  onPercent?: (percent: number) => void
  method?: string
  header?: Record<string, unknown>
  body?: unknown
}

/**
 * Services of the program that a page runs in: the messenger, the community app or a browser.
 * If a service fails, its method does not throw or reject.
 */
export interface Host {
  /** True: drafts and read posts are stored one by one. False: each list is stored as a whole. */
  readonly storesSingleRecords: boolean
  /** True if page views of all guests are reported under the same id, false if without an id. */
  readonly reportsGuestId: boolean

  /** Writes to the console, except in production. */
  consoleLog(...values: unknown[]): void
  logInfo(tag: string, details?: unknown): void
  logError(tag: string, details?: unknown): void

  /** `showMode` selects the toast's design in the community app. It has no effect elsewhere. */
  showToastMessage(toast: ToastOptions & { showMode?: number }): void
  openLoadingOverlay(options?: LoadingOptions): () => void

  getAppStorage(key: string, options?: StorageOptions): Promise<StorageRead>
  setAppStorage(key: string, value: unknown): Promise<boolean>
  removeAppStorage(key: string, options?: StorageOptions): Promise<boolean>

  readonly canLogin: boolean
  /**
   * `isTap`: false if a response, not the user, requires the login. Then no toast says that signing
   * in isn't possible here, and the older app opens no second login page.
   */
  goLogin(isTap?: boolean): void
  requestLogout(type?: string): void
  openBasicMode(): void
  requestAppUpgrade(options?: { isForce: boolean }): Promise<unknown>
  loadAppBaseInfo(): Promise<void>
  loadDeviceInfo(): Promise<void>

  openSharePopup(data?: ShareData): void
  shareToOstrel(data: ShareData): void

  setCaptureProtection(on: boolean): void
  /** Calls are counted: each call with true needs one with false before the gesture works again. */
  forbidSwipeBack(on: boolean): void
  vibrate(): void
  enterLandscape(): void
  leaveLandscape(): void
  applyKeyboardMode(mode?: string): void
  hideKeyboard?(): void
  /**
   * Exists only if a native bar shows the title. Returns the function that hides that bar.
   * `hasCross`: the bar shows a cross instead of the back arrow.
   */
  showTitle?(title: string, hasCross?: boolean): () => void
  copyToClipboard(text: string): Promise<boolean>

  chooseImage(options?: ChooseImageOptions): Promise<MediaFile[]>
  pickFiles(options?: PickFilesOptions): Promise<PickedFile[]>
  /** Lets the user crop a picture and uploads it. Does nothing in hosts that can't crop. */
  cropImage(request: CropRequest): Promise<unknown>
  requestFileUpload(options: FileUploadOptions): Promise<unknown>
  requestFileDownload(options: FileDownloadOptions): Promise<unknown>
}
