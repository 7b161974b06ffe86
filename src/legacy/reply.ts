/*
 * Opens the app's text field for the current post and handles its answer. Without a target, the
 * request describes only the post; with one, `targetFields` adds whom the text replies to. A
 * successful answer goes on to the comment list, any other status becomes an error message.
 */
import { topic } from '../core/post'
import type { CommentRecord, Id, ReplyRecord } from '../core/records'
import type { ResponseEnvelope } from '../core/requests'
import { showOperationError } from '../core/requests/failureToasts'
import { showSent } from '../pages/comments'
import { appBridge } from './bridge/appBridge'

/**
 * Only a target with a `commentReplyId` counts as a reply: its user then goes into `cData`, and
 * `floorData` keeps just `commentId`.
 */
function targetFields(target?: CommentRecord | ReplyRecord) {
  if (!target) return {}
  const { commentId, maskId, maskName } = target
  const { commentReplyId } = target as Partial<ReplyRecord>
  return commentReplyId
    ? { cData: { maskId, maskName, cid: commentReplyId }, floorData: { pid: commentId } }
    : { floorData: { pid: commentId, maskId, maskName } }
}

/** Opens the app's own text field. The app sends the text itself. */
export async function openAppReplyField(target?: CommentRecord | ReplyRecord): Promise<void> {
  const post = topic.value
  if (!post) return
  // Taken before the wait, so the sent text is shown under this `uuid` even if `topic` changes
  // meanwhile.
  const { uuid, sectionId, isRealNameReply, title } = post
  const request = {
    forumData: {
      fid: sectionId,
      tid: uuid,
      realNameReply: isRealNameReply,
      pk: '',
      title,
      visitType: '',
    },
    ...targetFields(target),
  }
  const reply = target ? appBridge.openFloorReply(request) : appBridge.openReply(request)
  const answer = (await reply) as ResponseEnvelope<{ commentId?: Id; replyId?: Id }> | null
  // The response is empty if the user cancels.
  if (!answer?.status) return
  const { commentId, replyId } = answer.data ?? {}
  if (answer.status === '0') await showSent(uuid, target, commentId || replyId || '')
  else showOperationError(answer)
}
