import { findNewPosts } from '../../core/api/newPosts'
import { postLoadApi } from '../../core/api/postLoadApi'
import type { Post, PostCardItem, VoteItem, VoteValue } from '../../core/records'
import { sessionEntries } from '../../core/state/sessionEntries'
import { contentWords } from '../../core/text/contentWords'
import { parseJsonSafe } from '../../core/text/markupText'
import type { Composer } from './composer'
import { getTemplateFieldValues } from './fieldViews'
import type { FieldEntry } from './types'

type Field = Pick<FieldEntry, 'fieldType' | 'fieldValue'>

/** URLs of published posts, to tell them from a new post with the same title. */
const publishedPosts = sessionEntries<true>('published-posts')
export const notePublished = (url: string) =>
  publishedPosts.write([...publishedPosts.read(), [url, true]])

/** Returns what the author typed into a field. Drafts and published posts store it differently. */
function wordsOf({ fieldType, fieldValue: value }: Field): string {
  if (fieldType === 'VOTE') {
    const votes = typeof value === 'string' ? parseJsonSafe<VoteValue>(value)?.votes : value
    return ((votes ?? []) as VoteItem[])
      .flatMap(({ subject, options = [] }) => [subject, ...options.map(({ text }) => text)])
      .join()
  }
  if (!/^(CONTENT|INTRODUCTION|ITEM_DESCRIPTION|TEXT|TEXTAREA)$/.test(fieldType)) return ''
  const { innerHTML = value } = (value ?? {}) as { innerHTML?: unknown }
  return contentWords(String(innerHTML ?? ''))
}

const allWords = (fields: Field[]): string =>
  fields
    .map((field) => wordsOf(field).replace(/[\s\u200b]/g, ''))
    .filter(Boolean)
    .sort()
    .join()

/** Compares the words, and the ids that the service gave to the draft's pictures and files. */
function isSame({ fields, images, attachments }: Post, draft: Field[]): boolean {
  const words = allWords(draft)
  if (allWords(fields) !== words) return false
  const json = JSON.stringify(draft)
  if (!json.includes('"uploadRes":{')) return words !== '' || !images?.length
  return [...(images ?? []), ...(attachments ?? [])].some(({ id }) => json.includes(`"${id}"`))
}

/**
 * Checks whether an earlier request without response has published the post. Returns its URL, or ''
 * if it was not published. Returns undefined if in doubt: the user's own posts failed to load, or
 * one with the same title has other content.
 */
export async function findPublished(
  composer: Composer,
  draft: Field[] = getTemplateFieldValues(composer, true),
): Promise<string | undefined> {
  const { unansweredSince } = composer
  if (!unansweredSince) return ''
  const title = draft.find(({ fieldType }) => /^TITLE/.test(fieldType))?.fieldValue
  const isKnown = ({ postId }: PostCardItem) =>
    publishedPosts.read().some(([url]) => url.includes(String(postId)))
  const posts = (await findNewPosts(title, unansweredSince))?.filter((post) => !isKnown(post))
  for (const { postId, pexUrl, url } of posts ?? []) {
    const { data: post } = await postLoadApi.getTopDetail(postId)
    if (post?.fields && isSame(post, draft)) return pexUrl || url
  }
  return posts?.length === 0 ? '' : undefined
}
