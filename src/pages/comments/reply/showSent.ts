import { topicUuid } from '../../../core/post'
import type { Id, ReplyRecord } from '../../../core/records'
import { jumpToFloorReply } from '../floor/floorReplies'
import { isFloorPage } from '../floor/state'
import { insertSentComment } from '../singleComment'
import type { Answered } from './state'

/** Brings a text that went out into the list on screen, if its post is still there. */
export async function showSent(postId: Id, target: Answered | undefined, id: Id): Promise<void> {
  if (postId !== topicUuid.value) return
  const sent = {
    commentId: target?.commentId,
    replyId: (target as Partial<ReplyRecord> | undefined)?.commentReplyId,
    data: id,
  }
  if (isFloorPage.value) await jumpToFloorReply(sent)
  else await insertSentComment(target, sent, true)
}
