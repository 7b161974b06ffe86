/*
 * Sends what the user wrote in an editor to a message board, as a new entry or as a reply. The
 * content and the name are checked locally first, then the service is asked about the writing
 * limit, and only then does the text go to `sendOnce`, which calls `post` unless it finds the text
 * on the board already. If either request fails, `toastFailure` tells the user. The caller learns
 * from the boolean whether the text was published.
 */
import { host } from '#host'
import { confirmDialog } from '../../../components/overlays/confirmDialog'
import { withSendingOverlay } from '../../../components/overlays/loading'
import { type Editor, getEditorContent } from '../../../content/editor'
import { isAndroid, isCorvel, isIOS } from '../../../core/page/userAgent'
import type { BoardClientType, Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { toastIfOffline } from '../../../core/requests/failureToasts'
import { SUPPORT_MAIL } from '../../../core/settings'
import { formatDateTimeWrapped } from '../../../core/text/dates'
import { escapeHtml } from '../../../core/text/markupText'
import { text } from '../../../locales'
import { maskSpaceApi } from '../api'
import { type OutgoingBoardText, sendOnce } from './sendOnce'

const toast = (message: string) => host.showToastMessage({ message })

function toastFailure(answer: ResponseEnvelope): void {
  if (!toastIfOffline(answer)) toast(answer.message || text('mask.sendFail'))
}

/** Message boards use other numbers for the operating systems than posts and comments. */
function getBoardClientType(): BoardClientType {
  if (isIOS()) return 2
  if (isAndroid()) return 1
  // Other systems are reported as 1, the same as Android.
  return isCorvel() ? 3 : 1
}

/** Users who exceed the daily limit are banned from writing for a while: warn them first. */
async function mayWrite(maskId: Id): Promise<boolean> {
  const answer = await withSendingOverlay(maskSpaceApi.estopCheck(maskId))
  if (answer.status !== '0') {
    toastFailure(answer)
    return false
  }
  const { estopFlag, estopDate } = answer.data ?? {}
  // `Number` accepts both 1 and '1'. Without data it gives NaN, which counts as no warning.
  if (Number(estopFlag) !== 1) return true
  return confirmDialog(
    {
      className: 'contentExceededMaximum',
      message: text('comment.estopTip', [formatDateTimeWrapped(estopDate)]) + SUPPORT_MAIL,
      confirmButtonText: text('comment.continueSend'),
    },
    true,
  )
}

function post({ target, maskSpaceId, maskId, content }: OutgoingBoardText) {
  const common = { maskId, clientType: getBoardClientType() }
  return target
    ? maskSpaceApi.postLeaveMessageCommentReply({ ...common, commentId: target.commentId, content })
    : maskSpaceApi.postLeaveMessageComment({ ...common, maskSpaceId, content })
}

export async function sendBoardText(
  editor: Editor,
  writer: Omit<OutgoingBoardText, 'content'>,
  nameError: string,
): Promise<boolean> {
  const { sendText, checkText } = getEditorContent(editor)
  if (!checkText) {
    toast(text('mask.contentUnEmpty'))
    return false
  }
  if (nameError) {
    toast(nameError)
    return false
  }
  if (!(await mayWrite(writer.maskId))) return false
  const { target } = writer
  const mention = target?.commentReplyId ? `@${escapeHtml(target.maskName)} ` : ''
  const answer = await withSendingOverlay(
    sendOnce({ ...writer, content: mention + sendText }, post),
  )
  if (answer.status !== '0') toastFailure(answer)
  else toast(text('mask.sendSuccess'))
  return answer.status === '0'
}
