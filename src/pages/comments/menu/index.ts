/*
 * Opens the menu for one comment or reply. While `commentMenuVisible` is true, further calls do
 * nothing, so two menus cannot lie on top of each other.
 */
import { mountComponent } from '../../../components/overlays/mountComponent'
import CommentMenu from './CommentMenu.vue'
import { type CommentOrReply, commentMenuVisible } from './menuState'

export { approveComment, deleteCommentAsAdmin } from './moderatorActions'

export function openCommentMenu(record: CommentOrReply): void {
  if (commentMenuVisible.value) return
  commentMenuVisible.value = true
  mountComponent({ component: CommentMenu, props: { record } })
}
