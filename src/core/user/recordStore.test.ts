/*
 * Runs the store of drafts on localStorage, where the whole list is kept under one key and each
 * change reads and rewrites it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '#host'
import { createDraftRecords } from './recordStore'

/**
 * Without `postInfoData` a draft has no owner, so the filter by user keeps it.
 */
interface Draft {
  uuid: string
  title?: string
}
const KEY = 'qz_app_common_draft_data'
const drafts = createDraftRecords<Draft>()
const ids = async (pageIndex = 0) => {
  const page = await drafts.readPage({ pageIndex, pageSize: 2 })
  return page.ok && page.list.map(({ uuid }) => uuid)
}

beforeEach(() => window.localStorage.clear())

test('drafts are listed by the time of saving, latest first, and can be removed one by one', async () => {
  // The writes are queued in this order. The second 'a' replaces the first and moves to the front:
  // a, c, b.
  await Promise.all(['a', 'b', 'c', 'a'].map((uuid) => drafts.write({ uuid })))
  expect([await ids(0), await ids(1), await ids(2)]).toEqual([['a', 'c'], ['b'], []])
  expect(await drafts.remove(['a'])).toBe(true)
  // A missing draft is a successful read of null; `ok: false` means that reading failed.
  expect(await drafts.read('a')).toEqual({ ok: true, value: null })
  expect(await drafts.read('b')).toMatchObject({ ok: true, value: { uuid: 'b' } })
})

test('a single draft from an older version, which had no list, is kept', async () => {
  // A stored value that is no array is treated as a list of one.
  window.localStorage.setItem(KEY, '{"uuid":"old"}')
  await drafts.write({ uuid: 'new' })
  expect(await ids()).toEqual(['new', 'old'])
})

test('drafts that could not be read are not overwritten', async () => {
  await drafts.write({ uuid: 'a' })
  const reading = vi.spyOn(host, 'getAppStorage').mockResolvedValue({ ok: false })
  expect(await drafts.write({ uuid: 'b' })).toBe(false)
  reading.mockRestore()
  expect(await ids()).toEqual(['a'])
})
