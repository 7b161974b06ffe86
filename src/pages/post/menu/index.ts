import { mountComponent } from '../../../components/overlays/mountComponent'
import { postMenuVisible } from './menuState'
import PostMenu from './PostMenu.vue'

/** Everything that the reader, the author or a moderator can do with the post on screen. */
export function openPostMenu(): void {
  if (postMenuVisible.value) return
  postMenuVisible.value = true
  mountComponent({ component: PostMenu })
}
