/*
 * Shows a text that has just been sent: through the floor page's own jump if that page is open,
 * otherwise by inserting it into the comment list. If `postId` is not the shown post, it does
 * nothing.
 */
import { topicUuid } from '../../../core/post'
import type { Id, ReplyRecord } from '../../../core/records'
import { jumpToFloorReply } from '../floor/floorReplies'
import { isFloorPage } from '../floor/state'
import { insertSentComment } from '../singleComment'
import type { ReplyTarget } from './state'

export async function showSent(postId: Id, target: ReplyTarget | undefined, id: Id): Promise<void> {
  if (postId !== topicUuid.value) return
  const sent = {
    commentId: target?.commentId,
    replyId: (target as Partial<ReplyRecord> | undefined)?.commentReplyId,
    data: id,
  }
  if (isFloorPage.value) await jumpToFloorReply(sent)
  else await insertSentComment(target, sent, true)
}
