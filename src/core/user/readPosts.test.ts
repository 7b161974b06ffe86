/*
 * Checks the history of read posts in localStorage together with the ids and flags that mark cards
 * as viewed. Each test imports the module anew, because its lists, flags and queue of writes live
 * as long as the module does.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { Post } from '../records'

const KEY = 'qz_app_common_history_data'
const stored = () => JSON.parse(window.localStorage.getItem(KEY) ?? '[]')
const idsOf = (list: { postId?: string }[]) => list.map(({ postId }) => postId)

let history: typeof import('./readPosts')
// Importing once up front, with a limit of 60 seconds, keeps a slow first import from using up the
// time of a test.
beforeAll(() => import('./readPosts'), 60000)
beforeEach(async () => {
  vi.restoreAllMocks()
  vi.spyOn(console, 'log').mockReturnValue()
  // Must come before the import below, which would otherwise return the module with the state of
  // the previous test.
  vi.resetModules()
  window.localStorage.clear()
  history = await import('./readPosts')
})

test('reading a post again updates its record in place and makes it the latest viewed post', async () => {
  window.localStorage.setItem(KEY, '[{"postId":"1"},{"postId":"2","url":"old"}]')
  await history.loadBrowseHistory()
  // Taken before the post is read: the same ref must turn true later.
  const flag = history.useViewedFlag('3')!
  await history.addBrowseHistory({ postId: '2', url: 'new' })
  await history.addBrowseHistory({ uuid: '3' })
  // Post 2 keeps its place in the stored list, while the new post 3 goes to the front. The viewed
  // ids are ordered by reading instead.
  expect(stored()).toEqual([{ uuid: '3' }, { postId: '1' }, { postId: '2', url: 'new' }])
  expect(history.viewedPostIds.value).toEqual(['3', '2', '1'])
  expect(flag.value).toBe(true)
})

test('posts that another page has stored in the meantime are kept', async () => {
  await history.loadBrowseHistory()
  window.localStorage.setItem(KEY, '[{"postId":"1"}]')
  // Both calls start at once, but their writes are queued and each reads the list again: [1]
  // becomes [2, 1], then [3, 2, 1].
  await Promise.all(['2', '3'].map((postId) => history.addBrowseHistory({ postId })))
  expect(idsOf(stored())).toEqual(['3', '2', '1'])
})

test('if the storage is full, the oldest posts are removed', async () => {
  const old = Array.from({ length: 20 }, (_, i) => ({ postId: `old${i}` }))
  window.localStorage.setItem(KEY, JSON.stringify(old))
  const { setItem } = Storage.prototype
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, value) {
    // All 21 records take 388 characters. Cutting a tenth leaves 18 with 331, still too many, and
    // the next cut leaves 16 with 293, which fit.
    if (value.length > 330) throw new Error('full')
    setItem.call(this, key, value)
  })
  await history.addBrowseHistory({ postId: 'new' })
  const ids = idsOf(stored())
  expect(ids.slice(0, 2)).toEqual(['new', 'old0'])
  expect(ids.length).toBeGreaterThan(10)
})

test('cards rendered before the history has loaded are marked as read afterwards', async () => {
  const flags = ['1', '2'].map((id) => history.useViewedFlag(id)!)
  window.localStorage.setItem(KEY, '[{"postId":"1"}]')
  await history.loadBrowseHistory()
  expect(flags.map(({ value }) => value)).toEqual([true, false])
})

test('a loaded post completes its record in the history, but adds no new one', async () => {
  await history.addBrowseHistory({ postId: '1', url: 'address' })
  const shown = { title: '新帖', sectionName: '生活', viewCount: 7, commentCount: 2 }
  // Post 2 has no record, so its call writes nothing.
  for (const uuid of ['1', '2']) {
    // cast: no other fields are read
    await history.completeBrowseHistory({ ...shown, uuid, fields: ['long'] } as unknown as Post)
  }
  expect(stored()).toEqual([{ postId: '1', url: 'address', ...shown }])
})

// A loaded title is plain text and is kept as it is, even with angle brackets. If it is empty, the
// found title is used, without its tags and with `&amp;` decoded.
test.each([
  { title: '<新>&旧', kept: '<新>&旧' },
  { title: '', kept: '新&旧' },
])(
  'a title from a search becomes "$kept" after the post "$title" has loaded',
  async ({ title, kept }) => {
    const found = { postId: '1', title: '<font color="red">新</font>&amp;旧', sectionName: '生活' }
    await history.addBrowseHistory(found)
    await history.completeBrowseHistory({ uuid: '1', title } as Post)
    expect(stored()).toEqual([{ ...found, title: kept }])
  },
)
