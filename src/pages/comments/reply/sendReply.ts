/*
 * Sends what is in the composer and makes sure that a lost response does not publish it twice.
 * `submitReply` copies and checks the input, then repeats `attempt` as long as the user wants to
 * retry. An attempt looks for an already published copy, runs the precheck, notes the sending and
 * sends. All ways to success end in `finish`, which drops the draft and shows the comment.
 * `finishPublishedDraft` does the same for a comment whose response was lost with the page.
 */
import { watch } from 'vue'
import { host } from '#host'
import { confirmDialog, loadConfirmDialog } from '../../../components/overlays/confirmDialog'
import { withSendingOverlay } from '../../../components/overlays/loading'
import { type EditorImage, getEditorContent } from '../../../content/editor'
import { topicUuid } from '../../../core/post'
import type { CommentPrecheck, Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isTimeout, isUnanswered } from '../../../core/requests/confirmChange'
import { showOperationError, toastIfOffline } from '../../../core/requests/failureToasts'
import { SUPPORT_MAIL } from '../../../core/settings'
import { formatDateTimeWrapped } from '../../../core/text/dates'
import { userId } from '../../../core/user/ownEntries'
import { text } from '../../../locales'
import { dropReplyDraft, replyEditor, replyImages } from './drafts'
import { findPublishedReply, keyOf, notePublishedReply, noteSending } from './findPublishedReply'
import { findNameError, loadPostMaskList, replyMaskId, selectDefaultReplyMask } from './masks'
import { type OutgoingReply, precheck, sendReplyOrComment } from './replyRequests'
import { showSent } from './showSent'
import { composerPopupVisible, replyTarget } from './state'

const toast = (message: string) => host.showToastMessage({ message })

function findImageError(images: EditorImage[]): string {
  const count = (state: number) => images.filter(({ uploadState }) => uploadState === state).length
  // Failed images come first, because waiting does not help with them.
  if (count(-1)) return text('detail.replyImgUploadFail', [count(-1)])
  return count(0) ? text('detail.replyImgUplading') : ''
}

function sendFailureText(message = ''): string {
  // The technical text of a timeout means nothing to users, so they get the general message, as
  // they do when the message is empty.
  return message && !/timeout/i.test(message) ? message : text('comment.commentFail')
}

function warningOf({ estopFlag, estopDate, maskStringsFlag }: Partial<CommentPrecheck>) {
  // If both flags are set, only this warning is shown. The flags can be strings or numbers, hence
  // the conversion.
  if (Number(estopFlag) === 1) {
    return text('comment.estopTip', [formatDateTimeWrapped(estopDate)]) + SUPPORT_MAIL
  }
  return Number(maskStringsFlag) === 1 ? text('detail.relationNicknameTips') : ''
}

/** Asks only while the comment's post is on screen. If the user leaves it, asks after the return. */
async function ask(
  outgoing: OutgoingReply,
  message: string,
  confirmButtonText: string,
): Promise<boolean> {
  await loadConfirmDialog()
  const isOnScreen = () => outgoing.postId === topicUuid.value
  // Until the user returns, the attempt stays unfinished and its post stays in `pendingPosts`.
  if (!isOnScreen()) await new Promise((resolve) => watch(isOnScreen, resolve, { once: true }))
  // Another user may have signed in during the wait. An empty `authorId` cannot be compared and is
  // let through.
  const isOtherUser = outgoing.authorId && outgoing.authorId !== userId.value
  if (isOtherUser) return false
  return confirmDialog({ message, confirmButtonText }, true)
}
const askRetry = (outgoing: OutgoingReply) =>
  ask(outgoing, text('detail.sendFail'), text('common.retry'))

async function finishOrAsk(
  outgoing: OutgoingReply,
  publishedId: Id | 'unknown' | undefined,
  failure?: ResponseEnvelope,
): Promise<boolean> {
  if (publishedId && publishedId !== 'unknown') {
    await finish(outgoing, publishedId)
    return false
  }
  // If the offline message is shown, the attempt ends without a question. A timeout skips this
  // check and leads to the question.
  const isOffline = failure && !isTimeout(failure) && toastIfOffline(failure)
  return !isOffline && askRetry(outgoing)
}

/** Resolves with true if the user wants to retry. */
async function attempt(outgoing: OutgoingReply): Promise<boolean> {
  // An earlier attempt may have been published without a response. For a text without such a note,
  // this resolves without a request.
  const publishedId = await withSendingOverlay(findPublishedReply(outgoing))
  // This includes "unknown": if the check failed, the user is asked and nothing is sent in this
  // attempt.
  if (publishedId) return finishOrAsk(outgoing, publishedId)
  const check = await withSendingOverlay(precheck(outgoing))
  if (isTimeout(check)) return askRetry(outgoing)
  if (check.status !== '0') {
    toast(sendFailureText(check.message))
    return false
  }
  const warning = warningOf(check.data ?? {})
  if (warning && !(await ask(outgoing, warning, text('comment.continueSend')))) return false

  // The note must exist before the request starts. It stays if no answer comes, so that the next
  // attempt searches first.
  const withdrawNote = noteSending(outgoing)
  const response = await withSendingOverlay(sendReplyOrComment(outgoing))
  if (isUnanswered(response)) {
    return finishOrAsk(outgoing, await withSendingOverlay(findPublishedReply(outgoing)), response)
  }
  if (response.status === '0') {
    await finish(outgoing, response.data ?? '')
    return false
  }
  // The service has clearly refused, so this request leaves nothing to search for.
  withdrawNote()
  showOperationError(response)
  return false
}

async function finish(outgoing: OutgoingReply, sentId: Id): Promise<void> {
  const { postId, target } = outgoing
  // Clears the note and remembers the id, so that the same text can be sent again as a new
  // comment.
  notePublishedReply(outgoing, sentId)
  toast(text('comment.commentSuccess'))
  dropReplyDraft(target, postId)
  // If another post is open by now, its composer must stay open.
  if (postId === topicUuid.value) composerPopupVisible.value = false
  await showSent(postId, target, sentId)
}

/** Ids of posts with a comment that is being sent, or waits for its author to answer a question. */
const pendingPosts = new Set<string>()

export async function submitReply(): Promise<void> {
  const postId = topicUuid.value
  if (pendingPosts.has(postId)) return
  pendingPosts.add(postId)
  try {
    const outgoing = readComposer()
    // Each round sends the same copy, whatever the composer contains by then.
    while (outgoing && (await attempt(outgoing)));
    // The service may have changed the names (masks) that the user can choose.
    if (outgoing) void loadPostMaskList()
  } finally {
    pendingPosts.delete(postId)
  }
}

/**
 * The phone may have discarded the page before the response to a comment came. If the comment was
 * published, removes its draft.
 */
export async function finishPublishedDraft(): Promise<void> {
  // The name is part of the key under which the sending was noted, so it has to be loaded before
  // the search.
  await selectDefaultReplyMask()
  const outgoing = readOutgoing()
  const sentId = await findPublishedReply(outgoing)
  // The user may have typed, or opened another post, during the search. Finishing then would
  // delete a newer draft.
  const isUnchanged = keyOf(readOutgoing()) === keyOf(outgoing)
  // A running `submitReply` finishes the comment itself, and a second `finish` would show it
  // twice.
  const isPending = pendingPosts.has(outgoing.postId)
  if (sentId && sentId !== 'unknown' && isUnchanged && !isPending) await finish(outgoing, sentId)
}

/** A copy, so that a retry sends the same text even if the user has opened another post. */
const readOutgoing = (): OutgoingReply => ({
  authorId: userId.value,
  postId: topicUuid.value,
  target: replyTarget.value,
  maskId: replyMaskId.value,
  text: getEditorContent(replyEditor).sendText,
  images: [...replyImages.value],
})

function readComposer(): OutgoingReply | undefined {
  const outgoing = readOutgoing()
  if (!outgoing.text && !outgoing.images.length) {
    toast(text('comment.emptyContent'))
    return undefined
  }
  const imageError = findImageError(outgoing.images)
  if (imageError) {
    toast(imageError)
    return undefined
  }
  const nameError = findNameError()
  if (nameError) {
    toast(nameError)
    // Loads the names if there are none yet, so that a later tap can succeed.
    void selectDefaultReplyMask()
    return undefined
  }
  return outgoing
}
