/*
 * Simulates the app's storage on top of JSON values. Keys in `lists` hold arrays of records with
 * the latest write first: a write replaces one record, and a read can select a page and columns.
 * Other keys hold one value, except two log keys whose values are made up on each read.
 */
import { readJson, storage, writeJson } from './storage'

type Item = Record<string, unknown>

/** Keys whose value is a list of records. `id` names the field that identifies a record. */
const lists: Record<string, { id: string }> = {
  qz_app_common_history_data: { id: 'postId' },
  qz_app_common_draft_data: { id: 'uuid' },
}
const draftKey = 'qz_app_common_draft_data'

export interface Predicates {
  pageIndex?: number
  pageSize?: number
  columns?: string[]
  column?: string
  delList?: unknown[]
  draftsUUID?: string
  logArr?: Item[]
}

function pageOf(items: Item[], { pageIndex = 0, pageSize, columns }: Predicates): Item[] {
  // Pages count from 0: index 1 with size 20 returns records 20 to 39. Without a size, all are
  // returned.
  const page = pageSize ? items.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize) : items
  if (!columns) return page
  return page.map((item) => Object.fromEntries(columns.map((name) => [name, item[name]])))
}

const logDays = () =>
  [0, 1, 2].map((days) => {
    const dayName = new Date(Date.now() - days * 86400000).toISOString().slice(0, 10)
    return { dayName, size: 20480 }
  })

export function readAppStorage(key: string, predicates: Predicates = {}): unknown {
  if (key === 'qz_app_log_file_data') return logDays()
  if (key === 'qz_app_compressed_logs_data') {
    return (predicates.logArr ?? []).map((_, index) => String(Date.now() + index))
  }
  const list = lists[key]
  if (!list) return readJson<unknown>(key, null)
  const items = readJson<Item[]>(key, [])
  if (key === draftKey) {
    if (predicates.draftsUUID)
      return items.find(({ uuid }) => uuid === predicates.draftsUUID) ?? null
    return { list: pageOf(items, predicates), maskList: [] }
  }
  // Without columns, the caller gets only the ids, not the records.
  return predicates.columns ? pageOf(items, predicates) : items.map((item) => item[list.id])
}

export function writeAppStorage(key: string, value: unknown): void {
  const list = lists[key]
  if (!list) {
    writeJson(key, value)
    return
  }
  const item = value as Item
  const id = item[list.id] ?? item.uuid
  // Dropping the old record and adding the new one in front avoids duplicates and keeps the order.
  const others = readJson<Item[]>(key, []).filter((other) => other[list.id] !== id)
  writeJson(key, [{ ...item, [list.id]: id, lastUpdate: Date.now() }, ...others])
}

export function removeAppStorage(key: string, { column, delList }: Predicates = {}): void {
  // Without a column and values to match, even a list is removed as a whole.
  if (!lists[key] || !column || !delList) {
    storage.remove(key)
    return
  }
  // Compared as text, so the number 12 also deletes a record with "12".
  const deletedIds = delList.map(String)
  const remaining = readJson<Item[]>(key, []).filter(
    (item) => !deletedIds.includes(String(item[column])),
  )
  writeJson(key, remaining)
}
