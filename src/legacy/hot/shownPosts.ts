import { watch } from 'vue'
import type { HotItem } from '../../core/records'
import { rankings } from '../../pages/hot/rankings'
import { hotState } from '../../pages/hot/state'
import { appBridge } from '../bridge/appBridge'

/** Under this storage key, the app reads the ids of all posts that the rankings have shown. */
const KEY = 'setQZAPPCacheHotRankingsTids'

const shownIds = new Set<string>()

function addPosts(rows: readonly Partial<HotItem>[]): void {
  for (const row of rows) {
    if (row.postId && row.topicType !== 'special') shownIds.add(row.postId)
  }
  if (rows.length && shownIds.size)
    appBridge.setStorage({ key: KEY, data: [...shownIds].join(',') })
}

export function reportShownPosts(): void {
  for (const { items } of Object.values(rankings)) watch(items, addPosts, { immediate: true })
  watch(
    () => hotState.recommendHotData,
    (row) => row.id && addPosts([row]),
    { immediate: true },
  )
}
