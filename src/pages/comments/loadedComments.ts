import { commentListState, isPatrolMode, loadPageMasks, setEmojiData, topic } from '../../core/post'
import type {
  CommentPageResult,
  CommentRecord,
  CommentText,
  Id,
  MaskString,
  Post,
  ReplyRecord,
} from '../../core/records'
import { dropPatrolEntries } from './patrol/patrolList'

const repliesOf = ({ commentReplyList }: Partial<CommentRecord>): ReplyRecord[] => [
  ...(commentReplyList?.top ?? []),
  ...(commentReplyList?.list ?? []),
]
const withReplies = (comments: CommentRecord[]): CommentText[] =>
  comments.flatMap((comment) => [comment, ...repliesOf(comment)])
const loadedComments = (): CommentRecord[] => {
  const { topList, commentList, waterList } = commentListState
  return [...topList, ...commentList, ...waterList]
}

export const findLoadedComment = (commentId: Id): CommentRecord | undefined =>
  (isPatrolMode.value ? commentListState.patrolCommentList : loadedComments()).find(
    (comment) => comment.commentId === commentId,
  )

/** Changes the list's and the post's number of comments. Both include replies. */
export function changeCommentCounts(by: number): void {
  const add = (count: unknown) => Math.max(0, (Number(count) || 0) + by)
  const { listPageInfo } = commentListState
  listPageInfo.totalRows = add(listPageInfo.totalRows)
  if (topic.value) topic.value.commentCount = add(topic.value.commentCount)
}

/** Removes comments without changing the counts, for example to move them to another list. */
export function dropComments(ids: Iterable<Id>): void {
  const gone = new Set([...ids].map(String))
  const isKept = ({ commentId }: CommentRecord) => !gone.has(String(commentId))
  for (const name of ['topList', 'commentList', 'waterList'] as const) {
    const list = commentListState[name]
    if (!list.every(isKept)) commentListState[name] = list.filter(isKept)
  }
}

export function removeComment(commentId: Id, adjustCounts = true): void {
  const comment = findLoadedComment(commentId)
  if (isPatrolMode.value) {
    dropPatrolEntries((entry) => entry.commentId === commentId)
  } else dropComments([commentId])
  if (comment && adjustCounts) {
    changeCommentCounts(-1 - (Number(comment.commentReplyList?.page?.totalRows) || 0))
  }
}

export function removeReply(commentId: Id, replyId: Id): void {
  if (isPatrolMode.value) {
    const { length } = commentListState.patrolCommentList
    dropPatrolEntries((entry) => entry.replyId === replyId)
    if (commentListState.patrolCommentList.length < length) changeCommentCounts(-1)
    return
  }
  const replies = findLoadedComment(commentId)?.commentReplyList
  if (!replies) return
  const isKept = ({ commentReplyId }: ReplyRecord) => commentReplyId !== replyId
  replies.top = (replies.top ?? []).filter(isKept)
  replies.list = (replies.list ?? []).filter(isKept)
  if (replies.page) replies.page.totalRows = Math.max(0, (Number(replies.page.totalRows) || 0) - 1)
  changeCommentCounts(-1)
}

/** Sets the `commentId` of each reply, which replying to it needs. Loads the authors' medals. */
export function indexCommentMasks(comments: unknown): void {
  if (!Array.isArray(comments)) return
  const masks: Id[] = []
  for (const comment of comments as CommentRecord[]) {
    masks.push(comment.maskId)
    for (const reply of repliesOf(comment)) {
      reply.commentId = comment.commentId
      masks.push(reply.maskId)
    }
  }
  void loadPageMasks(masks)
}

export function registerCommentEmojis({ emojiData, top, list }: Partial<CommentPageResult>): void {
  const texts = withReplies([...(top ?? []), ...(list ?? [])])
  setEmojiData([...(emojiData ?? []), ...texts.flatMap(({ emojiList }) => emojiList ?? [])])
}

/**
 * `maskStrings` are the nicknames that belong to the same person as a comment's author. Comments
 * that were loaded earlier may lack them, so this copies them from a new page.
 */
export function spreadPageMaskStrings({ top, list }: Partial<CommentPageResult>): void {
  const known = new Map<string, MaskString[]>()
  for (const { maskId, maskStrings } of withReplies([...(list ?? []), ...(top ?? [])])) {
    if (maskStrings?.length && !known.has(String(maskId))) known.set(String(maskId), maskStrings)
  }
  if (!known.size) return
  for (const record of withReplies(loadedComments())) {
    const strings = known.get(String(record.maskId))
    if (strings) record.maskStrings = [...strings]
  }
  const ofAuthor = known.get(String(topic.value?.author?.maskId))
  if (topic.value && ofAuthor) topic.value.maskStrings = [...ofAuthor]
}

/**
 * If someone uses three or more nicknames in a post, all their comments show these names. After the
 * user has replied, this copies the names from the reloaded comment to the user's other comments.
 */
export function spreadOwnMaskStrings(from: {
  currentComment?: CommentRecord | null
  topic?: Post | null
}): void {
  if (!from.currentComment) return
  const ownText = withReplies([from.currentComment]).find(({ isSelf }) => isSelf)
  if (!ownText) return
  const { maskStrings } = ownText
  for (const record of withReplies(loadedComments())) {
    if (record.isSelf) record.maskStrings = maskStrings
  }
  if (from.topic?.isSelf) from.topic.maskStrings = maskStrings
}
