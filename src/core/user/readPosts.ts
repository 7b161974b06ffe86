import { type Ref, ref } from 'vue'
import { host } from '#host'

/** A post as its opener had it: a whole post or the item of a list. */
export interface HistoryRecord {
  postId?: string
  uuid?: string
  url?: string
  /** The kind of post, by either name. */
  templateType?: number | string
  templateId?: number | string
}

const KEY = 'qz_app_common_history_data'

/** Newest first; the community app keeps this list itself. */
const browseHistoryData = ref<HistoryRecord[]>([])
/** Most recent first. */
export const viewedPostIds = ref<string[]>([])
const flags = new Map<string, Ref<boolean>>()

const idOf = (record: HistoryRecord): string => String(record?.postId || record?.uuid || '')
const hasId = (record: HistoryRecord) => Boolean(idOf(record))

export function applyBrowseHistory(loaded: unknown): void {
  if (!Array.isArray(loaded)) return
  if (host.keepsRecords) {
    viewedPostIds.value = loaded.map(String)
    return
  }
  browseHistoryData.value = loaded
  viewedPostIds.value = loaded.filter(hasId).map(idOf)
}

export async function loadBrowseHistory(): Promise<string[]> {
  const read = await host.getAppStorage(KEY)
  if (read.ok) applyBrowseHistory(read.value)
  return viewedPostIds.value
}

/** The newer record takes the place of the older one. */
function withRecord(list: HistoryRecord[], record: HistoryRecord): HistoryRecord[] {
  const id = idOf(record)
  const place = list.findIndex((known) => idOf(known) === id)
  if (place < 0) return [record, ...list]
  return [...list.slice(0, place), record, ...list.slice(place + 1)]
}

let writing: Promise<unknown> = Promise.resolve()

export function addBrowseHistory(record?: HistoryRecord | null): Promise<unknown> {
  if (!record || typeof record !== 'object' || !hasId(record)) return Promise.resolve()
  const id = idOf(record)
  browseHistoryData.value = withRecord(browseHistoryData.value, record)
  viewedPostIds.value = [id, ...viewedPostIds.value.filter((known) => known !== id)]
  const flag = flags.get(id)
  if (flag) flag.value = true

  // One after the other, or two of them would start from the same stored list.
  writing = writing.then(async () => {
    if (host.keepsRecords) await host.setAppStorage(KEY, record)
    else await store(record)
  })
  return writing
}

/** Other pages write the same list, so the record joins what is stored by now. */
async function store(record: HistoryRecord): Promise<void> {
  const read = await host.getAppStorage(KEY)
  if (!read.ok) return
  let list = withRecord(Array.isArray(read.value) ? read.value : [], record)
  while (!(await host.setAppStorage(KEY, list)) && list.length > 1) {
    // The store is full: the oldest tenth makes room.
    list = list.slice(0, Math.floor(list.length * 0.9))
  }
  browseHistoryData.value = list
}

/** Turns true, for every card of the post at once, when the post is opened. */
export function useViewedFlag(id?: string): Ref<boolean> | undefined {
  if (!id) return undefined
  const viewed = viewedPostIds.value.includes(id)
  const flag = flags.get(id) ?? ref(viewed)
  flag.value = viewed
  flags.set(id, flag)
  return flag
}
