import type { DialogOptions } from 'vant/es/dialog/types'

export interface ConfirmOptions extends Omit<DialogOptions, 'beforeClose' | 'teleport'> {
  /** Answers whether the dialog may close; it calls `release` to give the back key back. */
  beforeClose?: (release: () => void) => boolean | Promise<boolean>
}
