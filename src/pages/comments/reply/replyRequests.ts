/*
 * Turns the user's input into requests to the comment service. Without a `target`, the input is a
 * comment on the post, otherwise a reply to a comment or to another reply. `precheck` and
 * `sendReplyOrComment` make the same distinction, and both kinds of sending resolve with the new
 * id as `data`.
 */
import type { EditorImage } from '../../../content/editor'
import type { ReplyRecord } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { escapeHtml } from '../../../core/text/markupText'
import { getClientType } from '../../../core/user/clientType'
import { commentApi } from '../api'
import type { ReplyTarget } from './state'

/** A copy of the user's input: a retry must send it even if another post is open by then. */
export interface OutgoingReply {
  /** Empty if the user's record has not loaded yet. */
  authorId: string
  postId: string
  target?: ReplyTarget
  maskId: string
  text: string
  images: EditorImage[]
}

export const precheck = ({ postId, target, maskId }: OutgoingReply) =>
  target
    ? commentApi.checkMaskStringsAndEstopForReply(target.commentId, maskId)
    : commentApi.checkMaskStringsAndEstopForComment(postId, maskId)

export async function sendReplyOrComment(
  outgoing: OutgoingReply,
): Promise<ResponseEnvelope<string>> {
  const { postId, target, maskId, text, images } = outgoing
  const common = { maskId, mobileType: '', clientType: getClientType() } as const
  if (!target) {
    // The service gets the pictures as a JSON string, which is "[]" if there are none.
    const entries = images.map(({ uploadRes }) => ({ id: uploadRes?.id, type: 'IMAGE' }))
    const response = await commentApi.sendComment(postId, {
      ...common,
      postId,
      content: text,
      attachments: JSON.stringify(entries),
    })
    return { ...response, data: response.data?.commentId }
  }
  const { commentId, maskName } = target
  // Only a reply has this id. Its author is then mentioned in front of the text, with the name
  // escaped because the content is HTML: "<a>" becomes "@&lt;a&gt; ".
  const { commentReplyId } = target as Partial<ReplyRecord>
  const response = await commentApi.sendReply(commentId, {
    ...common,
    commentId,
    content: commentReplyId ? `@${escapeHtml(maskName)} ${text}` : text,
    attachments: null,
    toCommentReplyId: commentReplyId,
    toMaskId: target.maskId,
  })
  return { ...response, data: response.data?.replyId }
}
