import { publishApi } from '../../core/api/publishApi'
import type { PostCardItem } from '../../core/records'
import { isCreatedSince } from '../../core/requests/confirmChange'
import { sessionEntries } from '../../core/state/sessionEntries'
import type { Composer } from './composer'
import { getTemplateFieldValues } from './fieldViews'

/** URLs of published posts, to tell them from a new post with the same title. */
const publishedPosts = sessionEntries<true>('published-posts')
export const notePublished = (url: string) =>
  publishedPosts.write([...publishedPosts.read(), [url, true]])

const withoutSpaces = (title: unknown) => String(title ?? '').replace(/\s/g, '')

/**
 * Returns the URL of this post if it appeared among the user's own posts after `sentAt`, otherwise
 * ''. Returns undefined if these posts failed to load.
 */
export async function findPublished(
  composer: Composer,
  sentAt: number,
): Promise<string | undefined> {
  const fields = getTemplateFieldValues(composer)
  const title = withoutSpaces(fields.find(({ fieldType }) => /^TITLE/.test(fieldType))?.fieldValue)
  if (!title) return ''
  const { status, data } = await publishApi.getMyPostList({
    lastCreatedTime: '',
    lastPostId: '',
    // Searches the posts under all names (masks) of the user, who may have chosen another name
    // since the post was sent.
    maskId: '',
    limit: 20,
  })
  if (status !== '0') return undefined
  const isKnown = ({ postId }: PostCardItem) =>
    publishedPosts.read().some(([url]) => url.includes(String(postId)))
  const post = (Array.isArray(data) ? data : []).find(
    (item) =>
      withoutSpaces(item.title) === title &&
      isCreatedSince(sentAt, item.creationDate) &&
      !isKnown(item),
  )
  return post ? post.pexUrl || post.url : ''
}
