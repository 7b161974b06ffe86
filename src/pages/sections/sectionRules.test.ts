/*
 * Checks the rules behind the post list of a section that can be computed without a page or a
 * service: which order and region a request carries, when paging ends, how high a cover is and
 * which column a post goes to. Expected heights are worked out for a page 375 pixels wide.
 */
import { expect, test } from 'vitest'
import type { PostCardItem } from '../../core/records'
import { nextCursor, nextPageRequest, sectionQuery } from './sectionRequest'
import { coverHeight, emptyColumns, placePosts } from './waterFlow'

/**
 * The cast hides missing fields, so a test must set those its rule depends on.
 */
const post = (postId: string, more = {}) => ({ postId, ...more }) as PostCardItem
const posts = (count: number) => Array.from({ length: count }, (_, i) => post(String(i)))

/**
 * sectionQuery only looks at whether city is set, so an empty list inside it still counts as
 * having regions.
 */
const city = { hot: [] }
test.each([
  { name: 'that has not loaded yet', section: undefined, choice: '0', sent: { orderBy: '0' } },
  { name: 'without regions', section: {}, choice: 'heat', sent: { orderBy: 'heat' } },
  {
    name: 'with regions and a default order',
    section: { city, defaultSort: 'LAST_POST' as const },
    choice: '4403',
    sent: { orderBy: 'LAST_POST', cityId: '4403' },
  },
  {
    name: 'with regions only',
    section: { city },
    choice: '0',
    sent: { orderBy: 'LAST_REPLY', cityId: '0' },
  },
])('the list of a section $name is requested with $sent', ({ section, choice, sent }) => {
  expect(sectionQuery('7', section, 'c', choice)).toEqual({
    sectionId: '7',
    categoryId: 'c',
    ...sent,
  })
})

test.each([
  { page: 1, count: 20, hasNext: true },
  { page: 1, count: 7, hasNext: false },
  { page: 2, count: 5, hasNext: true },
  { page: 3, count: 0, hasNext: false },
])('page $page with $count posts has a next page: $hasNext', ({ page, count, hasNext }) => {
  const cursor = nextCursor(sectionQuery('7', undefined, '', '0'), page, posts(count))
  expect(Boolean(cursor)).toBe(hasNext)
})

test('the next page starts after the last post and keeps the filters', () => {
  const query = sectionQuery('7', undefined, 'c', 'heat')
  const last = post('19', { creationDate: 5, lastCommentDate: 6, isSinking: 1, expireStatus: 2 })
  expect(nextPageRequest({ query, page: 2, last })).toEqual({
    sectionId: '7',
    categoryId: 'c',
    orderBy: 'heat',
    lastPostTime: 5,
    lastReplyTime: 6,
    lastPostId: '19',
    isSinking: 1,
    expireStatus: 2,
    limit: 20,
    page: 2,
  })
})

// The column is floor((375 - 16 - 4) / 2) = 177 wide. 1920 * 177 / 1080 is cut to 314. 500 * 177 /
// 1000 gives 88 and is raised to the minimum of 118. 2000 * 177 / 500 gives 708 and is lowered to
// the maximum of 315. Without a size, the height is 177 * 3 / 4 + 66 = 198.75.
test.each([
  { cover: { width: 1080, height: 1920 }, height: 314 },
  { cover: { width: 1000, height: 500 }, height: 118 },
  { cover: { width: 500, height: 2000 }, height: 315 },
  { cover: {}, height: 198.75 },
  { cover: undefined, height: undefined },
])('a cover with the size $cover is shown $height pixels high', ({ cover, height }) => {
  expect(coverHeight(cover && { url: 'a', ...cover }, 375)).toBe(height)
})

test('each post goes to the shorter column, or to the left one if both are equal', () => {
  const tall = post('tall', { coverImage: { url: 'a', width: 1, height: 2 } })
  const ids = (columns: { posts: PostCardItem[] }[]) =>
    columns.map((column) => column.posts.map(({ postId }) => postId))
  // The tall cover is limited to 315, so its post counts 34 + 315 + 20 = 369. A post without a
  // cover counts 34 + 28 = 62, so the other three reach just 186 and all fit on the right.
  const columns = placePosts([tall, ...posts(3)], emptyColumns(), 375)
  expect(ids(columns)).toEqual([['tall'], ['0', '1', '2']])
  // Equal heights are set by hand to reach the tie. The posts placed earlier must still be there
  // afterwards.
  const even = columns.map((column) => ({ ...column, height: 500 }))
  expect(ids(placePosts([post('next')], even, 375))).toEqual([
    ['tall', 'next'],
    ['0', '1', '2'],
  ])
})
