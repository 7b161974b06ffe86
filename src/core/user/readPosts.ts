import { type Ref, ref, watch } from 'vue'
import { host } from '#host'
import type { Post } from '../records'

/** A post as its opener had it: a whole post or the item of a list. */
export interface HistoryRecord {
  postId?: string
  uuid?: string
  url?: string
  /** The kind of post, by either name. */
  templateType?: number | string
  templateId?: number | string
  title?: string
  sectionName?: string
}

const KEY = 'qz_app_common_history_data'

/** Newest first; the community app keeps this list itself. */
const browseHistoryData = ref<HistoryRecord[]>([])
/** Most recent first. */
export const viewedPostIds = ref<string[]>([])
const flags = new Map<string, Ref<boolean>>()

// Most cards are drawn before the phone has told what was read.
watch(
  viewedPostIds,
  (ids) => {
    for (const id of ids) {
      const flag = flags.get(id)
      if (flag) flag.value = true
    }
  },
  { flush: 'sync' },
)

const idOf = (record: HistoryRecord): string => String(record?.postId || record?.uuid || '')
const hasId = (record: HistoryRecord) => Boolean(idOf(record))

export function applyBrowseHistory(loaded: unknown): void {
  if (!Array.isArray(loaded)) return
  if (!host.keepsRecords) browseHistoryData.value = loaded
  viewedPostIds.value = host.keepsRecords ? loaded.map(String) : loaded.filter(hasId).map(idOf)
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
/** One after the other, or two of them would start from the same stored list. */
const inTurn = (write: () => Promise<unknown>) => (writing = writing.then(write))

export function addBrowseHistory(record?: HistoryRecord | null): Promise<unknown> {
  if (!record || typeof record !== 'object' || !hasId(record)) return Promise.resolve()
  const id = idOf(record)
  browseHistoryData.value = withRecord(browseHistoryData.value, record)
  viewedPostIds.value = [id, ...viewedPostIds.value.filter((known) => known !== id)]
  return inTurn(() =>
    host.keepsRecords
      ? host.setAppStorage(KEY, record)
      : changeStored((list) => withRecord(list, record)),
  )
}

const textOf = (html = ''): string =>
  new DOMParser().parseFromString(html, 'text/html').body.textContent ?? ''

/**
 * Entries of rankings lack what the reading history shows, and a search marks the found words in its
 * titles; the loaded post has it all.
 */
export const completeBrowseHistory = (post: Post) =>
  inTurn(() =>
    changeStored((list) => {
      const known = list.find((record) => idOf(record) === post.uuid)
      const title = post.title || textOf(known?.title)
      if (!known || (known.sectionName && known.title === title)) return list
      const { sectionName, viewCount, commentCount } = post
      const missing = known.sectionName ? {} : { sectionName, viewCount, commentCount }
      return withRecord(list, { ...known, ...missing, title })
    }),
  )

/** Other pages write the same list, so the change is made to what is stored by now. */
async function changeStored(change: (list: HistoryRecord[]) => HistoryRecord[]): Promise<void> {
  const read = await host.getAppStorage(KEY)
  if (!read.ok) return
  const stored: HistoryRecord[] = Array.isArray(read.value) ? read.value : []
  let list = change(stored)
  if (list === stored) return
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
