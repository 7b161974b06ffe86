export interface ToastOptions {
  message: string
  /** Milliseconds; 3000 if missing. */
  time?: number
  type?: string
  position?: 'bottom' | 'center' | 'top'
}

export interface LoadingOptions {
  /** The overlay stays visible for at least this many milliseconds. */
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

/** Functions of the user interface, which `src/core` must not import. `fillSlots` sets them. */
export const slots = {
  showToastPopup(_toast: ToastOptions): void {},
  showLoadingOverlay(_options?: LoadingOptions): () => void {
    return () => {}
  },
  openSharePopup(_data: ShareData): void {},
  /** Changes the given record: adds a default picture, for example. */
  normalizeShareData(_data: ShareData): void | Promise<void> {},
  /** Subfolder for the pictures of the post that the user is writing. */
  getEditorFilePrefix(): string {
    return ''
  },
}

export const fillSlots = (filled: Partial<typeof slots>): void => {
  Object.assign(slots, filled)
}
