import type { DialogOptions } from 'vant/es/dialog/types'

export interface ConfirmOptions extends Omit<DialogOptions, 'beforeClose' | 'teleport'> {
  /**
   * Returns whether the dialog may close. Before returning true, it must call `release`. Otherwise
   * the back key does not leave the page until the dialog has disappeared.
   */
  beforeClose?: (release: () => void) => boolean | Promise<boolean>
}
