import { type HistoryRecord, useViewedFlag, viewedPostIds } from '../core/user/readPosts'
import { appBridge } from './bridge/appBridge'

/** Ids of the posts that were read, the newest last; older pages mark their lists by it. */
const KEY = 'app_browse_history_data'
const MOST_IDS = 500

async function read(): Promise<string[]> {
  const ids = await appBridge.getStorage(KEY)
  return Array.isArray(ids) ? ids.map(String) : []
}

/** Posts read in older pages count as read here too; once the app has cleared them, none does. */
export async function joinOlderHistory(): Promise<void> {
  const ids = (await read()).reverse()
  const known = viewedPostIds.value
  if (!ids.length) {
    viewedPostIds.value = []
    // Cards take their marks away when they are asked for anew.
    known.forEach(useViewedFlag)
    await appBridge.removeStorage('qz_app_common_history_data')
    return
  }
  viewedPostIds.value = [...known, ...ids.filter((id) => !known.includes(id))]
}

const idOf = ({ postId, uuid }: HistoryRecord) => String(postId || uuid || '')

export async function keepOlderHistory(
  records: (HistoryRecord & { topicType?: string })[],
): Promise<void> {
  const fresh = records.map(idOf).reverse()
  const known = await read()
  const older = known.filter((id) => !fresh.includes(id))
  // The app has no post for a special topic, so its own history needs the whole record.
  for (const record of records.slice(0, MOST_IDS)) {
    if (record.topicType === 'special' && !known.includes(idOf(record)))
      appBridge.browseHistory({ ...record, type: 'forum' })
  }
  await appBridge.setStorage({ key: KEY, data: [...older, ...fresh].slice(-MOST_IDS) })
}
