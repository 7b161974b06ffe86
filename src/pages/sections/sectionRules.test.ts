import { expect, test } from 'vitest'
import type { PostCardItem } from '../../core/records'
import { nextCursor, nextPageRequest, sectionQuery } from './sectionRequest'
import { coverHeight, emptyColumns, placePosts } from './waterFlow'

// cast: these rules read no other fields
const post = (postId: string, more = {}) => ({ postId, ...more }) as PostCardItem
const posts = (count: number) => Array.from({ length: count }, (_, i) => post(String(i)))

const city = { hot: [] }
test.each([
  { name: 'before the record is known', section: undefined, choice: '0', sent: { orderBy: '0' } },
  { name: 'with an order', section: {}, choice: 'heat', sent: { orderBy: 'heat' } },
  {
    name: 'with a region',
    section: { city, defaultSort: 'LAST_POST' as const },
    choice: '4403',
    sent: { orderBy: 'LAST_POST', cityId: '4403' },
  },
  {
    name: 'with regions and no order of its own',
    section: { city },
    choice: '0',
    sent: { orderBy: 'LAST_REPLY', cityId: '0' },
  },
])('a section $name asks for $sent', ({ section, choice, sent }) => {
  expect(sectionQuery('7', section, 'c', choice)).toEqual({
    sectionId: '7',
    categoryId: 'c',
    ...sent,
  })
})

test.each([
  { page: 1, count: 20, goesOn: true },
  { page: 1, count: 7, goesOn: false },
  { page: 2, count: 5, goesOn: true },
  { page: 3, count: 0, goesOn: false },
])('page $page with $count posts goes on: $goesOn', ({ page, count, goesOn }) => {
  const cursor = nextCursor(sectionQuery('7', undefined, '', '0'), page, posts(count))
  expect(Boolean(cursor)).toBe(goesOn)
})

test('a next page begins after the last post and asks for the same', () => {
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

test.each([
  { cover: { width: 1080, height: 1920 }, height: 314 },
  { cover: { width: 1000, height: 500 }, height: 118 },
  { cover: { width: 500, height: 2000 }, height: 315 },
  { cover: {}, height: 198.75 },
  { cover: undefined, height: undefined },
])('a cover of $cover is drawn $height high', ({ cover, height }) => {
  expect(coverHeight(cover && { url: 'a', ...cover }, 375)).toBe(height)
})

test('posts go to the shorter column, the left one when both are even', () => {
  const tall = post('tall', { coverImage: { url: 'a', width: 1, height: 2 } })
  const ids = (columns: { posts: PostCardItem[] }[]) =>
    columns.map((column) => column.posts.map(({ postId }) => postId))
  const columns = placePosts([tall, ...posts(3)], emptyColumns(), 375)
  expect(ids(columns)).toEqual([['tall'], ['0', '1', '2']])
  const even = columns.map((column) => ({ ...column, height: 500 }))
  expect(ids(placePosts([post('next')], even, 375))).toEqual([
    ['tall', 'next'],
    ['0', '1', '2'],
  ])
})
