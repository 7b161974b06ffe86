/*
 * Tests the video list: paging with overlapping responses, the cover of videos by publish status,
 * and the number of columns. The API is replaced by prepared answers, and prefetching is mocked so
 * that it does nothing.
 */
import { expect, test, vi } from 'vitest'
import { listApi } from '../../core/api/listApi'
import type { VideoItem } from '../../core/records'
import { columnsFor } from './columns'
import { getVideoList, toVideoCard } from './videoLists'

vi.mock('../../core/post/postPreview', () => ({ prefetchPosts: vi.fn() }))

/**
 * Higher numbers are older, so a page runs from the newest video to the oldest.
 */
const video = (number: number) =>
  ({ postId: `p${number}`, creationDate: 1000 - number, publishStatus: 1 }) as VideoItem
const page = (first: number, count = 20) =>
  Array.from({ length: count }, (_, index) => video(first + index))

test('the latest videos load page by page, without duplicates, until the end', async () => {
  // The second answer repeats p11 to p20 and adds ten videos. The third brings only repeats, which
  // ends the list at p30: the last `loadMore` sends no request, and the fourth answer stays
  // unused.
  const answers = [page(1), page(11), page(11), page(31, 3)]
  const getVideo = vi
    .spyOn(listApi, 'getVideo')
    .mockImplementation(async () => ({ status: '0', data: answers.shift() }))
  const list = getVideoList('ALL')
  await list.restart()
  for (const _ of [1, 2, 3]) await list.loadMore()

  expect(getVideo.mock.calls.map(([{ lastPostId }]) => lastPostId)).toEqual(['0', 'p20', 'p30'])
  expect(list.items.value.map(({ id }) => id)).toEqual(page(1, 30).map(({ postId }) => postId))
  expect(list.state.value).toBe('end')
})

test.each([0, 2])('a video with publish status %i gets the default cover', (publishStatus) => {
  expect(toVideoCard({ ...video(1), publishStatus }).video?.publicError).toBe(true)
})

// The first is wide enough with a ratio of 1.25, the second is too narrow despite its ratio of
// 1.6, and the third is wide enough but its ratio is only 0.7.
test.each([
  { width: 1000, height: 800, columns: 4 },
  { width: 640, height: 400, columns: 2 },
  { width: 700, height: 1000, columns: 2 },
])('a list of $width x $height pixels has $columns columns', ({ width, height, columns }) => {
  expect(columnsFor(width, height)).toBe(columns)
})
