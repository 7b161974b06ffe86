/*
 * Opens the post menu unless it is already visible; the flag is set before mounting, so a second
 * call does nothing.
 */
import { mountComponent } from '../../../components/overlays/mountComponent'
import { postMenuVisible } from './menuState'
import PostMenu from './PostMenu.vue'

export function openPostMenu(): void {
  if (postMenuVisible.value) return
  postMenuVisible.value = true
  mountComponent({ component: PostMenu })
}
