import type { DialogOptions } from 'vant/es/dialog/types'

export interface ConfirmOptions extends Omit<DialogOptions, 'beforeClose' | 'teleport'> {
  /** Returns whether the dialog may close. If so, it must call `release` to free the back key. */
  beforeClose?: (release: () => void) => boolean | Promise<boolean>
}
