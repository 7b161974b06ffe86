/*
 * Checks the cursor for each sort order, with a last post whose times and heat all differ, so that
 * a mix-up shows.
 */
import { expect, test } from 'vitest'
import type { PostCardItem } from '../../core/records'
import { subjectPostsRequest } from './subjectRequest'

const last = { postId: '7', creationDate: 1, lastCommentDate: 2, heat: 3 } as PostCardItem

// Sorting by heat still expects the creation time, 1; the heat, 3, travels in its own field.
test.each([
  { order: 'createTime', lastTime: 1 },
  { order: 'replyTime', lastTime: 2 },
  { order: 'heat', lastTime: 1 },
])('sorted by $order, the next page starts after the time $lastTime', ({ order, lastTime }) => {
  expect(subjectPostsRequest('6001', { category: '60011', title: '', order }, last)).toEqual({
    lastTime,
    lastPostId: '7',
    size: 20,
    generalSubjectId: '6001',
    generalSubjectCategoryId: '60011',
    sortBy: order,
    heat: 3,
  })
})
