/*
 * Tells replies from comments by `commentReplyId` and looks up a record's current object by id.
 * The search covers either the floor page or the loaded comments with their nested replies.
 */
import { allCommentList, floorComment } from '../../../core/post'
import type { CommentRecord, ReplyRecord } from '../../../core/records'
import { floorReplyList } from '../floor/floorReplies'
import { isFloorPage } from '../floor/state'
import type { CommentOrReply } from './menuState'

export const replyIdOf = (record: CommentOrReply) => (record as Partial<ReplyRecord>).commentReplyId

const repliesOf = ({ commentReplyList }: CommentRecord) => [
  ...(commentReplyList?.top ?? []),
  ...(commentReplyList?.list ?? []),
]

/** A reload creates new objects. Returns the one that is now on screen for the same comment. */
export function shownRecord<T extends CommentOrReply>(record: T): T {
  const replyId = replyIdOf(record)
  const comments = isFloorPage.value
    ? [floorComment.value].filter((comment) => comment !== null)
    : allCommentList.value
  // Comments are searched for reply ids too, as an entry of the patrol list can itself be a reply.
  const texts: CommentOrReply[] = !replyId
    ? comments
    : isFloorPage.value
      ? floorReplyList.value
      : [...comments, ...comments.flatMap(repliesOf)]
  // A reply carries its parent's `commentId`, so a search for a comment must skip replies.
  const shown = texts.find((item) =>
    replyId ? replyIdOf(item) === replyId : item.commentId === record.commentId && !replyIdOf(item),
  )
  return (shown as T | undefined) ?? record
}
