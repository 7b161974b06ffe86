import { commonApi } from '../api/commonApi'
import type { Post } from '../records'

const MOST_RECORDS = 100
const MOST_BYTES = 1048576

/** In order of arrival, the oldest first. */
const previews = new Map<string, Post>()

function isSmall(record: Post): boolean {
  try {
    return new Blob([JSON.stringify(record)]).size <= MOST_BYTES
  } catch {
    return false
  }
}

/** Fetches what the detail page needs to show a post of this list at once. */
export async function prefetchPosts(
  items: readonly { postId?: string; topicType?: string }[] | null | undefined,
): Promise<void> {
  if (!Array.isArray(items)) return
  // Special subjects have no post behind them.
  const ids = items.filter((item) => item.topicType !== 'special').map((item) => item.postId)
  const { status, data } = await commonApi.getPreList(ids)
  if (status !== '0' || !Array.isArray(data)) return
  for (const record of data.filter(isSmall)) {
    previews.delete(record.uuid)
    previews.set(record.uuid, record)
  }
  for (const uuid of [...previews.keys()].slice(0, -MOST_RECORDS)) previews.delete(uuid)
}

export const getPrefetchedPost = (uuid: string): Post | undefined => previews.get(uuid)
