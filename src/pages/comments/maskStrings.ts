import { topic } from '../../core/post'
import type { CommentRecord, Id, MaskString } from '../../core/records'
import { filterComments } from './filterComments'

/** The first list of linked nicknames that the comments, or their replies, bring. */
export function findMaskStrings(comments: CommentRecord[]): MaskString[] {
  for (const { maskStrings, commentReplyList } of comments) {
    if (maskStrings?.length) return maskStrings
    const reply = commentReplyList?.list?.find((item) => item.maskStrings?.length)
    if (reply?.maskStrings) return reply.maskStrings
  }
  return []
}

/** Shows only what these masks wrote; an empty list shows everything again. */
export async function loadMaskStringsComments({
  maskStringsIds,
  cb,
}: {
  maskStringsIds: Id[]
  cb: () => void
}): Promise<void> {
  const post = topic.value
  const answer = await filterComments(maskStringsIds, 'nicknames')
  if (answer?.message === 'success' && answer.data && post) {
    const { top, list } = answer.data
    const found = findMaskStrings([...(top ?? []), ...(list ?? [])])
    const author = post.author?.maskId
    if (author && found.some(({ maskId }) => maskId === author)) post.maskStrings = found
  }
  cb()
}
