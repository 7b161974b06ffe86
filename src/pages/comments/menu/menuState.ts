import { ref } from 'vue'
import { onPostReset } from '../../../core/post'
import type { CommentRecord, ReplyRecord } from '../../../core/records'

export type CommentOrReply = CommentRecord | ReplyRecord

export interface CommentMenuItem {
  isShow: boolean
  /** Also the row's id. */
  autotest: string
  label: string
  fn: () => unknown
  /** Opens the keyboard, which phones allow within a tap only. */
  isAtOnce?: boolean
}

export const commentMenuVisible = ref(false)

export function closeCommentMenu(): void {
  commentMenuVisible.value = false
}
onPostReset(closeCommentMenu)

/** Until the menu has left the screen; further taps meanwhile start nothing. */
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
