import { publishApi } from '../../core/api/publishApi'
import type { PostCardItem } from '../../core/records'
import { isCreatedSince } from '../../core/requests/confirmChange'
import { sessionEntries } from '../../core/state/sessionEntries'
import type { Composer } from './composer'
import { getTemplateFieldValues } from './fieldViews'

/** Addresses of posts that have arrived: a writer may use the same title for the next one. */
const arrived = sessionEntries<true>('published-posts')
export const notePublished = (url: string): void => arrived.write([...arrived.read(), [url, true]])

const plain = (title: unknown) => String(title ?? '').replace(/\s/g, '')

/** Address of the post, when it has stood among the user's own since `sentAt`. */
export async function findPublished(composer: Composer, sentAt: number): Promise<string> {
  const fields = getTemplateFieldValues(composer)
  const title = plain(fields.find(({ fieldType }) => /^TITLE/.test(fieldType))?.fieldValue)
  if (!title) return ''
  const { data } = await publishApi.getMyPostList({
    lastCreatedTime: '',
    lastPostId: '',
    // Under any of the user's masks: a reopened draft begins with another one.
    maskId: '',
    limit: 20,
  })
  const isKnown = ({ postId }: PostCardItem) =>
    arrived.read().some(([url]) => url.includes(String(postId)))
  const post = (Array.isArray(data) ? data : []).find(
    (item) =>
      plain(item.title) === title && isCreatedSince(sentAt, item.creationDate) && !isKnown(item),
  )
  return post ? post.pexUrl || post.url : ''
}
