import type { EditorImage } from '../../../content/editor'
import type { ReplyRecord } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { escapeHtml } from '../../../core/text/markupText'
import { getClientType } from '../../../core/user/clientType'
import { commentApi } from '../api'
import type { Answered } from './state'

/** All that is sent, as it was when the reader pressed "send". */
export interface Outgoing {
  postId: string
  target?: Answered
  maskId: string
  text: string
  images: EditorImage[]
}

export const precheck = ({ postId, target, maskId }: Outgoing) =>
  target
    ? commentApi.checkMaskStringsAndEstopForReply(target.commentId, maskId)
    : commentApi.checkMaskStringsAndEstopForComment(postId, maskId)

/** Resolves with the id of the new comment or reply. */
export async function sendReplyOrComment(outgoing: Outgoing): Promise<ResponseEnvelope<string>> {
  const { postId, target, maskId, text, images } = outgoing
  const common = { maskId, mobileType: '', clientType: getClientType() } as const
  if (!target) {
    const entries = images.map(({ uploadRes }) => ({ id: uploadRes?.id, type: 'IMAGE' }))
    const answer = await commentApi.sendComment(postId, {
      ...common,
      postId,
      content: text,
      attachments: JSON.stringify(entries),
    })
    return { ...answer, data: answer.data?.commentId }
  }
  const { commentId, maskName } = target
  const { commentReplyId } = target as Partial<ReplyRecord>
  const answer = await commentApi.sendReply(commentId, {
    ...common,
    commentId,
    content: commentReplyId ? `@${escapeHtml(maskName)} ${text}` : text,
    attachments: null,
    toCommentReplyId: commentReplyId,
    toMaskId: target.maskId,
  })
  return { ...answer, data: answer.data?.replyId }
}
