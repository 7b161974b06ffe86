import { computed } from 'vue'
import { host } from '#host'
import { floorComment, isPatrolMode, topic, windowofAdministration } from '../../../core/post'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { isBasicMode, isKnownGuest } from '../../../core/user/user'
import { text } from '../../../locales'
import { isFloorPage } from '../floor/state'
import { commentSlots } from '../slots'
import { selectDefaultReplyMask } from './masks'
import { composerPopupVisible, isComposerWanted, type ReplyTarget, replyTarget } from './state'

/** Also true for guests, who are asked to sign in, and until the post has loaded. */
export const commentingAllowed = computed(() => {
  if (!topic.value || isKnownGuest.value) return true
  const { allowReply, isForbidComment } = topic.value
  return Number(allowReply) === 1 && Number(isForbidComment) !== 1
})

export const replyBarPlaceholder = computed(() => {
  if (windowofAdministration.value) return text('comment.cannotComment')
  return commentingAllowed.value ? text('comment.wantsay') : text('comment.commentsClose')
})

const PAUSE = 1000
let lastOpening = Number.NEGATIVE_INFINITY

export function openReplyComposer(target?: ReplyTarget): void {
  if (performance.now() - lastOpening < PAUSE) return
  lastOpening = performance.now()
  if (isKnownGuest.value) {
    host.goLogin()
    return
  }
  if (isBasicMode.value) return
  const refusal = isPatrolMode.value
    ? text('comment.patrolComment')
    : (!commentingAllowed.value || windowofAdministration.value) && text('comment.cannotComment')
  if (refusal) {
    host.showToastMessage({ message: refusal })
    return
  }
  const record = target ?? (isFloorPage.value ? (floorComment.value ?? undefined) : undefined)
  if (commentSlots.openHostComposer) {
    void commentSlots.openHostComposer(record)
    return
  }
  // Load the user's names (masks) now, without waiting for the code of the composer.
  void selectDefaultReplyMask()
  // `ReplyBar` retries silently if this file fails to load. Here an error shows the user a message.
  void withLoadingSign(import('./ReplyComposer.vue'))
  replyTarget.value = record
  isComposerWanted.value = true
  composerPopupVisible.value = true
}
