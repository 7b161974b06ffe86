import {
  type HistoryRecord,
  loadBrowseHistory,
  useViewedFlag,
  viewedPostIds,
} from '../core/user/readPosts'
import { appBridge } from './bridge/appBridge'

/** Ids of the posts that were read, the newest last; older pages mark their lists by it. */
const KEY = 'app_browse_history_data'
const MOST_IDS = 500

export async function readOlderHistory(): Promise<HistoryRecord[]> {
  const ids = await appBridge.getStorage(KEY)
  return Array.isArray(ids) ? ids.map((id) => ({ postId: String(id) })).reverse() : []
}

export function keepOlderHistory(records: (HistoryRecord & { topicType?: string })[]): void {
  // The app has no post for a special topic, so its own history needs the whole record.
  for (const record of records)
    if (record.topicType === 'special') appBridge.browseHistory({ ...record, type: 'forum' })
  const ids = records.map(({ postId, uuid }) => String(postId || uuid || ''))
  void appBridge.setStorage({ key: KEY, data: ids.slice(0, MOST_IDS).reverse() })
}

/**
 * Whether the list held anything when it was last read. One that was empty before wasn't cleared: the
 * first post may still be on its way there.
 */
let heldIds = false

/** Posts read in other pages count as read here too; once the app has cleared them, none does. */
export async function joinOlderHistory(): Promise<void> {
  const known = viewedPostIds.value
  const { length } = await loadBrowseHistory()
  // Asking for the mark of a post brings it up to date on all its cards.
  if (heldIds && !length) known.forEach(useViewedFlag)
  heldIds = length > 0
}
