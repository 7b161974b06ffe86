import type { LoadingOptions, ShareData, ToastOptions } from './slots'

/** `ok: false` means that nobody answered; a key without a value gives null. */
export type StorageRead = { ok: true; value: unknown } | { ok: false }

/** What the community app's storage understands beside the key; other hosts ignore it. */
export interface StorageOptions {
  /** Milliseconds to wait for the app, 3000 when not given, 0 without limit. */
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
  /** Gets the picture. */
  serverUrl: string
  /** Without it the user picks one. */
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
  /** What readers call the file, for hosts that show it to them. */
  title?: string
  /** Bytes. */
  size?: number
  /** How much of it has come, in percent; only some hosts know. */
  onPercent?: (percent: number) => void
  method?: string
  header?: Record<string, unknown>
  body?: unknown
}

/** All that pages ask of the program they run in. Nothing here throws or rejects. */
export interface Host {
  /** The community app keeps lists itself: write one record, read pages, remove by ids. */
  readonly keepsRecords: boolean
  /** Page views of guests are counted under a common name. */
  readonly namesGuests: boolean

  /** Writes to the console outside production. */
  consoleLog(...values: unknown[]): void
  logInfo(tag: string, details?: unknown): void
  logError(tag: string, details?: unknown): void

  /** `showMode` is the community app's own choice of look. */
  showToastMessage(toast: ToastOptions & { showMode?: number }): void
  /** Returns the function that removes the overlay. */
  openLoadingOverlay(options?: LoadingOptions): () => void

  getAppStorage(key: string, options?: StorageOptions): Promise<StorageRead>
  /** Resolves whether the value was stored. */
  setAppStorage(key: string, value: unknown): Promise<boolean>
  /** Resolves whether the host did it. */
  removeAppStorage(key: string, options?: StorageOptions): Promise<boolean>

  readonly canLogin: boolean
  /** `isAsked`: a tap wants it, and gets a word where nobody can sign in. */
  goLogin(isAsked?: boolean): void
  requestLogout(type?: string): void
  openBasicMode(): void
  requestAppUpgrade(options?: { isForce: boolean }): Promise<unknown>
  loadAppBaseInfo(): Promise<void>
  loadDeviceInfo(): Promise<void>

  openSharePopup(data?: ShareData): void
  shareToOstrel(data: ShareData): void

  setCaptureProtection(on: boolean): void
  /** Counts who needs it: the gesture comes back when the last of them lets go. */
  forbidSwipeBack(on: boolean): void
  vibrate(): void
  enterLandscape(): void
  leaveLandscape(): void
  applyKeyboardMode(mode?: string): void
  hideKeyboard?(): void
  /**
   * Only where a bar of the host names the page: returns the function that hides it again. Forms have
   * a cross there in place of the arrow.
   */
  showTitle?(title: string, hasCross?: boolean): () => void
  /** Resolves whether it was copied. */
  copyToClipboard(text: string): Promise<boolean>

  /** Pictures or videos; an empty list when nothing was chosen. */
  chooseImage(options?: ChooseImageOptions): Promise<MediaFile[]>
  /** An empty list when nothing was picked. */
  pickFiles(options?: PickFilesOptions): Promise<PickedFile[]>
  /** Lets the user cut a picture and uploads it; nothing where only the community app can. */
  cropImage(request: CropRequest): Promise<unknown>
  requestFileUpload(options: FileUploadOptions): Promise<unknown>
  requestFileDownload(options: FileDownloadOptions): Promise<unknown>
}
