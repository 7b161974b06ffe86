import type { DialogOptions } from 'vant/es/dialog/types'

export interface ConfirmOptions extends Omit<DialogOptions, 'beforeClose' | 'teleport'> {
  /**
   * Returns whether the dialog may close. If so, it must call `release` first: until then, the back
   * key cancels the dialog instead of leaving the page.
   */
  beforeClose?: (release: () => void) => boolean | Promise<boolean>
}
