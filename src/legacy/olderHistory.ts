import {
  type HistoryRecord,
  loadBrowseHistory,
  useViewedFlag,
  viewedPostIds,
} from '../core/user/readPosts'
import { appBridge } from './bridge/appBridge'

/** Storage key for the ids of read posts, newest last. Other pages of the app use this list too. */
const KEY = 'app_browse_history_data'
const MAX_IDS = 500

export async function readOlderHistory(): Promise<HistoryRecord[]> {
  const ids = await appBridge.getStorage(KEY)
  return Array.isArray(ids) ? ids.map((id) => ({ postId: String(id) })).reverse() : []
}

export function storeOlderHistory(records: (HistoryRecord & { topicType?: string })[]): void {
  // An opened post is reported to the app's history by `packages/detail.ts`. Special topics are web
  // pages, not posts, so they are reported here.
  for (const record of records)
    if (record.topicType === 'special') appBridge.browseHistory({ ...record, type: 'forum' })
  const ids = records.map(({ postId, uuid }) => String(postId || uuid || ''))
  void appBridge.setStorage({ key: KEY, data: ids.slice(0, MAX_IDS).reverse() })
}

/** True if the last loaded history contained ids. If it is empty now, the user has cleared it. */
let hadIds = false

export async function reloadOlderHistory(): Promise<void> {
  const known = viewedPostIds.value
  const { length } = await loadBrowseHistory()
  // The history is empty, so `useViewedFlag` removes the "read" mark from the cards of a post.
  if (hadIds && !length) known.forEach(useViewedFlag)
  hadIds = length > 0
}
