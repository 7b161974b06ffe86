import { host } from '#host'
import { isKnownGuest } from '../state/session'
import { filterOwnDrafts } from './ownDrafts'

export interface RecordPageOptions {
  /** Starts at 0. */
  pageIndex: number
  pageSize?: number
  /** Fields to read. Only the community app uses this. Elsewhere the records have all fields. */
  columns?: string[]
}

/**
 * `maskList`: the user's names, if the community app stores them with the drafts. `needsLogin`: all
 * records belong to users who are not signed in.
 */
export type RecordPage<T> =
  { ok: true; list: T[]; maskList: unknown[] } | { ok: false; needsLogin?: boolean }

export interface RecordStore<T> {
  readPage(options: RecordPageOptions): Promise<RecordPage<T>>
  read(id: string): Promise<{ ok: true; value: T | null } | { ok: false }>
  /** Replaces the record with the same id. */
  write(record: T): Promise<boolean>
  remove(ids: (string | number)[]): Promise<boolean>
}

interface StoreOptions {
  key: string
  /** The field with the record's id, and another one to use if that is missing. */
  idField: string
  otherIdField?: string
  /** The community app's parameter for reading a single record by its id. */
  readOneBy?: string
  /** Selects the records that a page may list. The community app does this itself. */
  filter?: <T extends object>(records: T[]) => Promise<T[]>
}

type Fields = Record<string, unknown>

/** The community app stores single records. Elsewhere the whole list is stored under one key. */
function createRecordStore<T extends object>(options: StoreOptions): RecordStore<T> {
  const { key, idField, otherIdField = idField, readOneBy = idField, filter } = options
  const idOf = (record: T) => {
    const fields = record as Fields
    return String(fields[idField] ?? fields[otherIdField] ?? '')
  }

  async function readAll(): Promise<T[] | null> {
    const read = await host.getAppStorage(key)
    if (!read.ok) return null
    const list = Array.isArray(read.value) ? (read.value as T[]) : [read.value as T]
    return list
      .filter((record) => typeof record === 'object' && record !== null && idOf(record))
      .map((record) => ({ ...record, [idField]: idOf(record) }))
  }

  let last: Promise<unknown> = Promise.resolve()
  /** Runs one change after the other: two at once would overwrite each other. */
  function change(edit: (list: T[]) => T[]): Promise<boolean> {
    const done = last.then(async () => {
      const list = await readAll()
      return list !== null && host.setAppStorage(key, edit(list))
    })
    last = done.catch(() => {})
    return done
  }

  return {
    async readPage({ pageIndex, pageSize = 20, columns }) {
      if (!host.storesSingleRecords) {
        const stored = await readAll()
        if (!stored) return { ok: false }
        const all = filter ? await filter(stored) : stored
        if (isKnownGuest.value && stored.length && !all.length)
          return { ok: false, needsLogin: true }
        const start = pageIndex * pageSize
        return { ok: true, list: all.slice(start, start + pageSize), maskList: [] }
      }
      const read = await host.getAppStorage(key, { pageIndex, pageSize, columns })
      if (!read.ok) return read
      const page = (Array.isArray(read.value) ? { list: read.value } : read.value) as {
        list?: T[]
        maskList?: unknown[]
      } | null
      return { ok: true, list: page?.list ?? [], maskList: page?.maskList ?? [] }
    },

    async read(id) {
      if (host.storesSingleRecords) {
        const read = await host.getAppStorage(key, { [readOneBy]: id })
        return read.ok ? { ok: true, value: (read.value || null) as T | null } : read
      }
      const all = await readAll()
      return all
        ? { ok: true, value: all.find((record) => idOf(record) === id) ?? null }
        : { ok: false }
    },

    write(record) {
      if (host.storesSingleRecords) return host.setAppStorage(key, record)
      const stamped = { ...record, lastUpdate: Date.now() }
      const id = idOf(record)
      return change((list) => [stamped, ...list.filter((other) => idOf(other) !== id)])
    },

    remove(ids) {
      const removedIds = ids.map(String)
      if (host.storesSingleRecords) {
        return host.removeAppStorage(key, { column: idField, delList: ids })
      }
      return change((list) => list.filter((record) => !removedIds.includes(idOf(record))))
    },
  }
}

export const createHistoryRecords = <T extends object>() =>
  createRecordStore<T>({
    key: 'qz_app_common_history_data',
    idField: 'postId',
    otherIdField: 'uuid',
  })

export const createDraftRecords = <T extends object>() =>
  createRecordStore<T>({
    key: 'qz_app_common_draft_data',
    idField: 'uuid',
    readOneBy: 'draftsUUID',
    filter: filterOwnDrafts,
  })
