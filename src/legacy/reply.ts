import { topic } from '../core/post'
import type { CommentRecord, Id, ReplyRecord } from '../core/records'
import type { ResponseEnvelope } from '../core/requests'
import { showOperationError } from '../core/requests/failureToasts'
import { showSent } from '../pages/comments'
import { appBridge } from './bridge/appBridge'

function writtenAbout(answered?: CommentRecord | ReplyRecord) {
  if (!answered) return {}
  const { commentId, maskId, maskName } = answered
  const { commentReplyId } = answered as Partial<ReplyRecord>
  return commentReplyId
    ? { cData: { maskId, maskName, cid: commentReplyId }, floorData: { pid: commentId } }
    : { floorData: { pid: commentId, maskId, maskName } }
}

/** The app brings its own field for writing and sends the text itself. */
export async function openAppReplyField(answered?: CommentRecord | ReplyRecord): Promise<void> {
  const post = topic.value
  if (!post) return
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
    ...writtenAbout(answered),
  }
  const reply = answered ? appBridge.openFloorReply(request) : appBridge.openReply(request)
  const answer = (await reply) as ResponseEnvelope<{ commentId?: Id; replyId?: Id }> | null
  // Nothing comes back from whoever changes their mind.
  if (!answer?.status) return
  const { commentId, replyId } = answer.data ?? {}
  if (answer.status === '0') await showSent(uuid, answered, commentId || replyId || '')
  else showOperationError(answer)
}
