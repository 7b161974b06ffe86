/*
 * Fetches previews of posts in advance and keeps them in a module-wide map for lookup by uuid.
 */
import { commonApi } from '../api/commonApi'
import type { Post } from '../records'

const MAX_RECORDS = 100
const MAX_BYTES = 1048576

/** Oldest first. */
const previews = new Map<string, Post>()

function isSmall(record: Post): boolean {
  try {
    // A Blob measures UTF-8 bytes, whereas the length of a string would count UTF-16 units.
    return new Blob([JSON.stringify(record)]).size <= MAX_BYTES
  } catch {
    return false
  }
}

export async function prefetchPosts(
  items: readonly { postId?: string; topicType?: string }[] | null | undefined,
): Promise<void> {
  if (!Array.isArray(items)) return
  // Special subjects are collections of posts, not posts.
  const ids = items.filter((item) => item.topicType !== 'special').map((item) => item.postId)
  const { status, data } = await commonApi.getPreList(ids)
  if (status !== '0' || !Array.isArray(data)) return
  for (const record of data.filter(isSmall)) {
    // Setting a known key keeps its old place in the map; deleting it first makes the record the
    // newest.
    previews.delete(record.uuid)
    previews.set(record.uuid, record)
  }
  // With 101 records the slice holds the oldest one; with 100 or fewer it is empty.
  for (const uuid of [...previews.keys()].slice(0, -MAX_RECORDS)) previews.delete(uuid)
}

export const getPrefetchedPost = (uuid: string): Post | undefined => previews.get(uuid)
