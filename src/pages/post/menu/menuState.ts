/*
 * Keeps whether the post menu is open, closes it on a post reset, and runs a chosen entry after a
 * delay.
 */
import { ref } from 'vue'
import { onPostReset } from '../../../core/post'
import type { MenuItem } from './types'

export const postMenuVisible = ref(false)

export function closePostMenu(): void {
  postMenuVisible.value = false
}
onPostReset(closePostMenu)

const CLOSING_TIME = 350
let menuItemPending = false

export function runPostMenuItem({ fn, close }: MenuItem): void {
  if (close !== false) closePostMenu()
  if (menuItemPending || !fn) return
  menuItemPending = true
  window.setTimeout(() => {
    // Cleared before `fn` runs, so an error in it cannot block later entries.
    menuItemPending = false
    fn()
  }, CLOSING_TIME)
}
