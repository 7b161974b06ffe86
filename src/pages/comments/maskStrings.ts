/*
 * Requests the comments of a set of mask ids and takes the names of the post's author from the
 * answer. The post is read before the request starts, so a late answer still changes the post it
 * was asked for.
 */
import { topic } from '../../core/post'
import type { CommentRecord, Id, MaskString } from '../../core/records'
import { filterComments } from './filterComments'

export function findMaskStrings(comments: CommentRecord[]): MaskString[] {
  for (const { maskStrings, commentReplyList } of comments) {
    if (maskStrings?.length) return maskStrings
    const reply = commentReplyList?.list?.find((item) => item.maskStrings?.length)
    if (reply?.maskStrings) return reply.maskStrings
  }
  return []
}

export async function loadMaskStringsComments({
  maskStringsIds,
  cb,
}: {
  maskStringsIds: Id[]
  cb: () => void
}): Promise<void> {
  const post = topic.value
  const response = await filterComments(maskStringsIds, 'nicknames')
  if (response?.message === 'success' && response.data && post) {
    const { top, list } = response.data
    const found = findMaskStrings([...(top ?? []), ...(list ?? [])])
    const author = post.author?.maskId
    // The names found may belong to another commenter, so the post takes them only if the author's
    // mask id is among them.
    if (author && found.some(({ maskId }) => maskId === author)) post.maskStrings = found
  }
  // Also runs after an unsuccessful answer, but not if `filterComments` rejects.
  cb()
}
