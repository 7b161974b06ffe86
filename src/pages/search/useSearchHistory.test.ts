/*
 * Checks that the shown keywords and the stored ones stay in step, with window.localStorage as the
 * place where the stored list is set up and read.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '#host'
import { useSearchHistory } from './useSearchHistory'

const KEY = 'qz_app_search_record'
const stored = () => JSON.parse(window.localStorage.getItem(KEY) ?? 'null')

beforeEach(() => window.localStorage.setItem(KEY, '["班车","食堂"]'))

test('a saved keyword moves to the top once, even before the history has loaded', async () => {
  const history = useSearchHistory()
  // Each save edits what the previous one stored: first 食堂, 班车, then 跑步, 食堂, 班车.
  await Promise.all([history.save('食堂'), history.save('跑步')])
  expect(stored()).toEqual(['跑步', '食堂', '班车'])
  await history.load()
  expect(history.entries.value).toEqual(['跑步', '食堂', '班车'])
})

test('an unreadable history is not overwritten; a failed deletion restores the entries', async () => {
  const history = useSearchHistory()
  await history.load()
  const reading = vi.spyOn(host, 'getAppStorage').mockResolvedValue({ ok: false })
  await history.save('跑步')
  await history.clear()
  reading.mockRestore()
  // The failed save keeps its keyword on screen, since only deletions are undone. clear puts back
  // the entries it had emptied.
  expect(history.entries.value).toEqual(['跑步', '班车', '食堂'])
  expect(stored()).toEqual(['班车', '食堂'])
})
