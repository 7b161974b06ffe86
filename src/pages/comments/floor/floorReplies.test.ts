/*
 * Checks how pages of replies merge, how an outdated response is dropped, and how the comment list
 * takes over what happened on the page with all replies. Fixtures name each reply by one letter,
 * so a whole list compares as a short string. The mocked API leaves promises pending, which lets a
 * test answer requests in the order it needs.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { floorComment, resetForPost, commentListState as state, topic } from '../../../core/post'
import type { CommentRecord, Post, ReplyRecord } from '../../../core/records'
import { commentApi } from '../api'
import { floorReplyList, loadFloorReplies, mergeReplies, noteFloorCounts } from './floorReplies'
import type { FloorResult } from './floorResult'
import { applyFloorResult } from './openFloorPage'
import { isFloorPage } from './state'

// `applyFloorResult` reloads the comment list only if `isTop` differs. All fixtures have 0, so the
// mock just keeps the real loader out.
vi.mock('../loadComments', () => ({ loadComments: vi.fn() }))

const replies = (ids: string) =>
  ids.split('').map((commentReplyId) => ({ commentReplyId }) as unknown as ReplyRecord)
/**
 * `totalRows` is independent of `ids`, as the server's total can exceed the number of loaded
 * replies.
 */
const floor = (ids: string, totalRows: number, more = {}): CommentRecord =>
  ({
    commentId: '1',
    isTop: 0,
    commentReplyList: { top: [], list: replies(ids), page: { totalRows }, allowUp: true },
    ...more,
  }) as unknown as CommentRecord
const shown = (list: ReplyRecord[]) => list.map(({ commentReplyId }) => commentReplyId).join('')

beforeEach(() => {
  resetForPost('5')
  topic.value = { uuid: '5', commentCount: 10 } as Post
  // Without this flag the post's comment count isn't updated and no result is stored.
  isFloorPage.value = true
})

test('a reply that is loaded twice is listed once, at its position in the new page', () => {
  // The known "b" gives way to the one in the new page: "ac" remains, then "bd" follows.
  expect(shown(mergeReplies(replies('abc'), replies('bd')))).toBe('acbd')
})

test("a refresh ignores pending responses, and adds new replies to the post's comment count", async () => {
  floorComment.value = floor('ab', 3)
  noteFloorCounts()
  const answers: ((value: unknown) => void)[] = []
  vi.spyOn(commentApi, 'getCommentReplyListApi').mockImplementation(
    () => new Promise((answer) => answers.push(answer as (value: unknown) => void)) as never,
  )
  const more = loadFloorReplies()
  const refreshed = loadFloorReplies(true)
  // The refresh is answered first, so the older request for more replies comes back outdated and
  // "c" must not be merged.
  answers[1]({ status: '0', data: floor('abcde', 5) })
  await refreshed
  answers[0]({ status: '0', data: floor('c', 3) })
  await more
  expect(shown(floorReplyList.value)).toBe('abcde')
  // 10 comments were noted with 3 replies. The refresh reports 5, so 10 + 5 - 3 = 12.
  expect(topic.value?.commentCount).toBe(12)
})

const result = (more: Partial<FloorResult>): FloorResult => ({
  topic: { uuid: '5', commentCount: 12 } as Post,
  currentComment: floor('abcde', 5),
  ...more,
})

// The list starts with 30 rows and the post with 10 comments. Two new replies give 30 + 5 - 3 =
// 32, and 12 is copied from the returned post. A deletion takes the comment and its 3 replies off
// both: 26 and 6.
test.each([
  {
    name: 'new replies on the reply page',
    back: result({}),
    comments: '1 2',
    total: 32,
    count: 12,
  },
  {
    name: 'the comment was deleted on the reply page',
    back: result({ isDelComment: true }),
    comments: '2',
    total: 26,
    count: 6,
  },
])('the comment list is updated after $name', async ({ back, comments, total, count }) => {
  const before = floor('ab', 3)
  Object.assign(state, {
    commentList: [floor('ab', 3), floor('', 0, { commentId: '2' })],
    listPageInfo: { totalRows: 30 },
  })
  await applyFloorResult(back, before)
  expect(state.commentList.map(({ commentId }) => commentId).join(' ')).toBe(comments)
  expect([state.listPageInfo.totalRows, topic.value?.commentCount]).toEqual([total, count])
})
