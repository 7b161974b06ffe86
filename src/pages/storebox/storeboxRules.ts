import type { StoreboxPostsRequest } from '../../core/api/listApi'
import type { PostCardItem } from '../../core/records'

export const PAGE_SIZE = 10

export type StoreboxSortOrder = StoreboxPostsRequest['orderBy']

const toNumber = (time: unknown): number => Number(time) || 0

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

/** Adds fields for the reading history of the community's app, which stores the whole record. */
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
    // This mark says that a post is in a collection, which is true of all posts on this page.
    flags: post.flags?.filter(({ code }) => code !== 'STORAGE'),
  }
}
