import { ref } from 'vue'
import { onPostReset } from '../../../core/post'
import type { CommentRecord, ReplyRecord } from '../../../core/records'

export type CommentOrReply = CommentRecord | ReplyRecord

export interface CommentMenuItem {
  isShow: boolean
  autotest: string
  label: string
  fn: () => unknown
  /** Runs during the tap, not after the menu has closed, as only a tap can open the keyboard. */
  isAtOnce?: boolean
}

export const commentMenuVisible = ref(false)

export function closeCommentMenu(): void {
  commentMenuVisible.value = false
}
onPostReset(closeCommentMenu)

const CLOSING_TIME = 350
let isPending = false

export function runCommentMenuItem({ fn, isAtOnce }: CommentMenuItem): void {
  closeCommentMenu()
  if (isPending) return
  if (isAtOnce) {
    fn()
    return
  }
  isPending = true
  window.setTimeout(() => {
    isPending = false
    fn()
  }, CLOSING_TIME)
}
