import type { PostCardItem } from '../records'
import { isCreatedSince } from '../requests/confirmChange'
import { publishApi } from './publishApi'

const withoutSpaces = (title: unknown) => String(title ?? '').replace(/\s/g, '')

/**
 * Returns the user's own posts with this title that appeared after `sentAt`, or undefined if the
 * own posts fail to load.
 */
export async function findNewPosts(
  title: unknown,
  sentAt: number,
): Promise<PostCardItem[] | undefined> {
  const { status, data } = await publishApi.getMyPostList({
    lastCreatedTime: '',
    lastPostId: '',
    // Searches the posts under all names (masks) of the user, who may have chosen another name
    // since the post was sent.
    maskId: '',
    limit: 20,
  })
  if (status !== '0') return undefined
  return (Array.isArray(data) ? data : []).filter(
    (post) =>
      withoutSpaces(post.title) === withoutSpaces(title) &&
      isCreatedSince(sentAt, post.creationDate),
  )
}
