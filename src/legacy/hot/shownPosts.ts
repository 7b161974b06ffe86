import { watch } from 'vue'
import type { HotItem } from '../../core/records'
import { rankings } from '../../pages/hot/rankings'
import { hotState } from '../../pages/hot/state'
import { appBridge } from '../bridge/appBridge'

/** Under this key the app expects them. */
const KEY = 'setQZAPPCacheHotRankingsTids'

const shown = new Set<string>()

function takeRows(rows: readonly Partial<HotItem>[]): void {
  for (const row of rows) {
    if (row.postId && row.topicType !== 'special') shown.add(row.postId)
  }
  if (rows.length && shown.size) appBridge.setStorage({ key: KEY, data: [...shown].join(',') })
}

/** Tells the app of every post that the rankings have shown. */
export function reportShownPosts(): void {
  for (const { items } of Object.values(rankings)) watch(items, takeRows, { immediate: true })
  watch(
    () => hotState.recommendHotData,
    (row) => row.id && takeRows([row]),
    { immediate: true },
  )
}
