import { type Ref, ref, watch } from 'vue'
import { host } from '#host'
import type { Post } from '../records'

/** A post that the user has read: its full record, or the list item that was tapped. */
export interface HistoryRecord {
  postId?: string
  uuid?: string
  url?: string
  /** Type of the post. Some records use one name, some the other. */
  templateType?: number | string
  templateId?: number | string
  title?: string
  sectionName?: string
}

const KEY = 'qz_app_common_history_data'

const browseHistoryData = ref<HistoryRecord[]>([])
export const viewedPostIds = ref<string[]>([])
const flags = new Map<string, Ref<boolean>>()

// Most cards of posts are rendered before the history has loaded: mark the read ones afterwards.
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
  if (!host.storesSingleRecords) browseHistoryData.value = loaded
  viewedPostIds.value = host.storesSingleRecords
    ? loaded.map(String)
    : loaded.filter(hasId).map(idOf)
}

export async function loadBrowseHistory(): Promise<string[]> {
  const read = await host.getAppStorage(KEY)
  if (read.ok) applyBrowseHistory(read.value)
  return viewedPostIds.value
}

function withRecord(list: HistoryRecord[], record: HistoryRecord): HistoryRecord[] {
  const id = idOf(record)
  const place = list.findIndex((known) => idOf(known) === id)
  if (place < 0) return [record, ...list]
  return [...list.slice(0, place), record, ...list.slice(place + 1)]
}

let writing: Promise<unknown> = Promise.resolve()
/** Runs one write after the other: two at once would overwrite each other. */
const enqueue = (write: () => Promise<unknown>) => (writing = writing.then(write))

export function addBrowseHistory(record?: HistoryRecord | null): Promise<unknown> {
  if (!record || typeof record !== 'object' || !hasId(record)) return Promise.resolve()
  const id = idOf(record)
  browseHistoryData.value = withRecord(browseHistoryData.value, record)
  viewedPostIds.value = [id, ...viewedPostIds.value.filter((known) => known !== id)]
  return enqueue(() =>
    host.storesSingleRecords
      ? host.setAppStorage(KEY, record)
      : changeStored((list) => withRecord(list, record)),
  )
}

const textOf = (html = ''): string =>
  new DOMParser().parseFromString(html, 'text/html').body.textContent ?? ''

/**
 * Completes the record of a tapped list item when the post has loaded: items of rankings lack some
 * fields, and titles in search results contain HTML.
 */
export const completeBrowseHistory = (post: Post) =>
  enqueue(() =>
    changeStored((list) => {
      const known = list.find((record) => idOf(record) === post.uuid)
      const title = post.title || textOf(known?.title)
      if (!known || (known.sectionName && known.title === title)) return list
      const { sectionName, viewCount, commentCount } = post
      const missing = known.sectionName ? {} : { sectionName, viewCount, commentCount }
      return withRecord(list, { ...known, ...missing, title })
    }),
  )

/** Reads the stored list again before each change, since other pages write to it as well. */
async function changeStored(change: (list: HistoryRecord[]) => HistoryRecord[]): Promise<void> {
  const read = await host.getAppStorage(KEY)
  if (!read.ok) return
  const stored: HistoryRecord[] = Array.isArray(read.value) ? read.value : []
  let list = change(stored)
  if (list === stored) return
  while (!(await host.setAppStorage(KEY, list)) && list.length > 1) {
    // The storage is full: remove the oldest tenth.
    list = list.slice(0, Math.floor(list.length * 0.9))
  }
  browseHistoryData.value = list
}

/** A flag for all cards of a post. It becomes true when the post is opened. */
export function useViewedFlag(id?: string): Ref<boolean> | undefined {
  if (!id) return undefined
  const viewed = viewedPostIds.value.includes(id)
  const flag = flags.get(id) ?? ref(viewed)
  flag.value = viewed
  flags.set(id, flag)
  return flag
}
