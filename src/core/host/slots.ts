export interface ToastOptions {
  message: string
  /** Milliseconds, 3000 when not given. */
  time?: number
  type?: string
  position?: 'bottom' | 'center' | 'top'
}

export interface LoadingOptions {
  /** Least milliseconds that the overlay stays once shown. */
  minTime?: number
  type?: 'fullLoading' | 'sendLoading'
  message?: string
  chanProcessText?: boolean
  useImg?: string
}

export interface ShareData {
  title?: string
  digest?: string
  shareUrl?: string
  imgUrl?: string
  sourceUrl?: string
  [more: string]: unknown
}

/** What the core needs from the layers above it; the application puts its own functions here. */
export const slots = {
  showToastPopup(_toast: ToastOptions): void {},
  /** Returns the function that removes the overlay. */
  showLoadingOverlay(_options?: LoadingOptions): () => void {
    return () => {}
  },
  openSharePopup(_data: ShareData): void {},
  /** Completes share data in place: default picture, address marked as shared, plain digest. */
  normalizeShareData(_data: ShareData): void | Promise<void> {},
  /** Put before the names of converted pictures while the composer is open. */
  getEditorFilePrefix(): string {
    return ''
  },
}

export const fillSlots = (filled: Partial<typeof slots>): void => {
  Object.assign(slots, filled)
}
