import type { StoreboxPostsRequest } from '../../core/api/listApi'
import type { PostCardItem } from '../../core/records'

export const PAGE_SIZE = 10

export type StoreboxSortOrder = StoreboxPostsRequest['orderBy']

const toNumber = (time: unknown): number => Number(time) || 0

/** The page after the post `last`. */
export const storeboxPostsRequest = (
  boxId: string,
  orderBy: StoreboxSortOrder,
  last: PostCardItem | null,
): StoreboxPostsRequest => ({
  boxId,
  lastReplyTime: toNumber(last?.lastCommentDate),
  lastPostTime: toNumber(last?.creationDate),
  lastPostId: last?.postId ?? 0,
  size: PAGE_SIZE,
  orderBy,
})

/**
 * A post as the box lists it. The reading history keeps the whole record, and the community app
 * reads the author and the kind of the post from these fields.
 */
export function prepareStoreboxItem(post: PostCardItem) {
  const author = post.author ?? {}
  return {
    ...post,
    author,
    avatarUrl: author.maskAvatarUrl,
    nickName: author.maskName,
    isRealName: author.maskType === 'REALNAME',
    ...(post.activity && { postType: 'activity' }),
    ...(post.video && { postType: 'video' }),
    hasView: false,
    // Inside the box, the mark of lying in one tells nothing.
    flags: post.flags?.filter(({ code }) => code !== 'STORAGE'),
  }
}
