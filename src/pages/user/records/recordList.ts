/*
 * Builds a paged list on top of a record store that is read by page number. Loading drops records
 * that are already shown, and `remove` relies on this: after a deletion it moves back to a page
 * that may be partly shown, and the repeats vanish. Ids are compared as strings throughout.
 */
import { host } from '#host'
import { type PagedList, usePagedList } from '../../../components/usePagedList'
import { StatusCode } from '../../../core/env'
import type { RecordStore } from '../../../core/user/recordStore'

const PAGE_SIZE = 20

interface RecordListOptions<T> {
  store: RecordStore<T>
  idField: keyof T & string
  columns: string[]
  logTag: string
  onPage?: (maskList: unknown[]) => void
}

export interface RecordList<T> extends PagedList<T, number> {
  idField: string
  idOf: (record: T) => string
  remove(ids: string[]): Promise<boolean>
}

export function createRecordList<T extends object>(options: RecordListOptions<T>): RecordList<T> {
  const { store, idField, columns, logTag, onPage } = options
  const idOf = (record: T) => String(record[idField])

  const list: PagedList<T, number> = usePagedList<T, number>(async (next) => {
    // `next` is null on a fresh start and a page number otherwise. Page 0 can also be asked for
    // again after a removal, when the shown records still count as known.
    const pageIndex = next ?? 0
    const read = await store.readPage({ pageIndex, pageSize: PAGE_SIZE, columns })
    host.logInfo(logTag, { pageIndex, count: read.ok ? read.list.length : 'unread' })
    // The list gets a failure instead of an empty page, so it does not look as if there were no
    // records.
    if (!read.ok) return { status: read.needsLogin ? StatusCode.NO_LOGIN : '' }
    onPage?.(read.maskList)
    // Records that were added or removed in the meantime shift the pages, so some may repeat.
    const known = new Set(next === null ? [] : list.items.value.map(idOf))
    const items = read.list.filter((record) => !known.has(idOf(record)))
    // Depends on what was read, not on `items`: a page with nothing but repeats must not end the
    // list.
    return { status: '0', data: { items, next: read.list.length ? pageIndex + 1 : null } }
  })

  async function remove(ids: string[]): Promise<boolean> {
    // The store comes first, so records stay in sight if deleting them fails.
    if (!(await store.remove(ids))) return false
    const items = list.items.value.filter((record) => !ids.includes(idOf(record)))
    // With 40 shown and 3 removed, 37 remain and page 1 is read again: 17 of its records are
    // known, and the 3 that moved up are added. Continuing with page 2 would skip them.
    if (items.length) list.restore({ items, next: Math.floor(items.length / PAGE_SIZE) })
    else await list.restart()
    return true
  }

  return { ...list, idField, idOf, remove }
}
