import { host } from '#host'
import { confirmDialog } from '../../../components/overlays/confirmDialog'
import { withSendingOverlay } from '../../../components/overlays/loading'
import { type EditorImage, getEditorContent } from '../../../content/editor'
import { topicUuid } from '../../../core/post'
import type { CommentPrecheck, Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isTimeout, isUnanswered } from '../../../core/requests/confirmChange'
import { showOperationError, toastIfOffline } from '../../../core/requests/failureToasts'
import { SUPPORT_MAIL } from '../../../core/settings'
import { formatDateTimeWrapped } from '../../../core/text/dates'
import { text } from '../../../locales'
import { dropReplyDraft, replyEditor, replyImages } from './drafts'
import { findArrived, keyOf, noteArrived, noteSending } from './findArrived'
import { loadPostMaskList, replyMaskId, selectDefaultReplyMask } from './masks'
import { type Outgoing, precheck, sendReplyOrComment } from './replyRequests'
import { showSent } from './showSent'
import { composerPopupVisible, replyTarget } from './state'

const toast = (message: string) => host.showToastMessage({ message })

function imageTrouble(images: EditorImage[]): string {
  const count = (state: number) => images.filter(({ uploadState }) => uploadState === state).length
  if (count(-1)) return text('detail.replyImgUploadFail', [count(-1)])
  return count(0) ? text('detail.replyImgUplading') : ''
}

function sendFailureText(message = ''): string {
  return message && !/timeout/i.test(message) ? message : text('comment.commentFail')
}

/** What the reader should know before it is too late. */
function warningOf({ estopFlag, estopDate, maskStringsFlag }: Partial<CommentPrecheck>) {
  if (Number(estopFlag) === 1) {
    return text('comment.estopTip', [formatDateTimeWrapped(estopDate)]) + SUPPORT_MAIL
  }
  return Number(maskStringsFlag) === 1 ? text('detail.relationNicknameTips') : ''
}

const ask = (message: string, confirmButtonText: string) =>
  confirmDialog({ message, confirmButtonText }, true)
const askRetry = () => ask(text('detail.sendFail'), text('common.retry'))

/** What went out without an answer is no failure where it stands; else the reader may try again. */
async function finishOrAsk(
  outgoing: Outgoing,
  arrived: Id | 'unknown' | undefined,
  failure?: ResponseEnvelope,
): Promise<boolean> {
  if (arrived && arrived !== 'unknown') {
    await finish(outgoing, arrived)
    return false
  }
  const isOffline = failure && !isTimeout(failure) && toastIfOffline(failure)
  return !isOffline && askRetry()
}

/** Resolves with whether the reader wants to try again. */
async function attempt(outgoing: Outgoing): Promise<boolean> {
  const arrived = await withSendingOverlay(findArrived(outgoing))
  if (arrived) return finishOrAsk(outgoing, arrived)
  const check = await withSendingOverlay(precheck(outgoing))
  if (isTimeout(check)) return askRetry()
  if (check.status !== '0') {
    toast(sendFailureText(check.message))
    return false
  }
  const warning = warningOf(check.data ?? {})
  if (warning && !(await ask(warning, text('comment.continueSend')))) return false

  const withdrawNote = noteSending(outgoing)
  const answer = await withSendingOverlay(sendReplyOrComment(outgoing))
  if (isUnanswered(answer)) {
    return finishOrAsk(outgoing, await withSendingOverlay(findArrived(outgoing)), answer)
  }
  if (answer.status === '0') {
    await finish(outgoing, answer.data ?? '')
    return false
  }
  withdrawNote()
  // What was refused stays in the composer: it can be changed, or sent later.
  showOperationError(answer)
  return false
}

async function finish(outgoing: Outgoing, sentId: Id): Promise<void> {
  const { postId, target } = outgoing
  noteArrived(outgoing, sentId)
  toast(text('comment.commentSuccess'))
  dropReplyDraft(target, postId)
  if (postId === topicUuid.value) composerPopupVisible.value = false
  await showSent(postId, target, sentId)
}

let isSending = false

export async function submitReply(): Promise<void> {
  if (isSending) return
  isSending = true
  try {
    const outgoing = readComposer()
    while (outgoing && (await attempt(outgoing)));
    // Which names are offered may have changed, above all after a refusal.
    if (outgoing) void loadPostMaskList()
  } finally {
    isSending = false
  }
}

/** The page may have been dropped before the response came: a published text is no draft. */
export async function finishPublishedDraft(): Promise<void> {
  await selectDefaultReplyMask()
  const outgoing = readOutgoing()
  const sentId = await findArrived(outgoing)
  const isUnchanged = keyOf(readOutgoing()) === keyOf(outgoing)
  if (sentId && sentId !== 'unknown' && isUnchanged && !isSending) await finish(outgoing, sentId)
}

/** What is sent, also when it is retried after another post was opened. */
const readOutgoing = (): Outgoing => ({
  postId: topicUuid.value,
  target: replyTarget.value,
  maskId: replyMaskId.value,
  text: getEditorContent(replyEditor).sendText,
  images: [...replyImages.value],
})

/** Nothing while it cannot be sent; a toast then says why. */
function readComposer(): Outgoing | undefined {
  const outgoing = readOutgoing()
  if (!outgoing.text && !outgoing.images.length) {
    toast(text('comment.emptyContent'))
    return undefined
  }
  const trouble = imageTrouble(outgoing.images)
  if (trouble) {
    toast(trouble)
    return undefined
  }
  if (!outgoing.maskId) {
    toast(text('detail.sendFail'))
    void selectDefaultReplyMask()
    return undefined
  }
  return outgoing
}
