/*
 * Tests the comment loader against requests that stay pending until a test answers them, so
 * responses can arrive in any order. Calls to the four list endpoints are collected in `requests`,
 * in the order they were sent. A test starts a load, answers it by its number and compares the
 * three lists as one string. The last test uses fake timers to follow how the page of a deleted
 * post closes.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isLookOnlyAuthor, resetForPost, commentListState as state, topic } from '../../core/post'
import type { CommentPageResult, CommentRecord, Post } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { commentApi } from './api'
import { filterComments } from './filterComments'
import { closeGonePost, loadComments, reloadWaterListFromBottom } from './loadComments'
import { refreshComment } from './singleComment'

type Answer = ResponseEnvelope<CommentPageResult>

/**
 * `createTime` equals the numeric id, which makes the expected cursor easy to read: after comment
 * 7 it is 7.
 */
const record = (commentId: string, replies = 0, more: Partial<CommentRecord> = {}) =>
  ({
    commentId,
    createTime: Number(commentId),
    isTop: 0,
    status: 1,
    commentReplyList: { top: [], list: [], page: { totalRows: replies }, allowUp: false },
    ...more,
  }) as unknown as CommentRecord

/**
 * By default this is a first page with more comments after it: `allowDown` stands for earlier
 * comments, `allowUp` for later ones.
 */
const page = (ids: string, more: Partial<CommentPageResult> = {}): Answer => ({
  status: '0',
  message: 'success',
  data: {
    top: [],
    list: ids ? ids.split(' ').map((id) => record(id)) : [],
    page: { totalRows: 100 },
    allowDown: false,
    allowUp: true,
    emojiData: [],
    ...more,
  },
})
const failed: Answer = { status: '500', message: '' }

const ids = (list: CommentRecord[]) => list.map(({ commentId }) => commentId).join(' ')
/**
 * Pinned, normal and spam comments, separated by bars. " | 9 8 | " means that only two normal
 * comments are listed.
 */
const shown = () => [state.topList, state.commentList, state.waterList].map(ids).join(' | ')

let requests: { body: { sortBy?: unknown; page: object }; answer: (value: Answer) => void }[]
const hold = (body: unknown) =>
  new Promise<Answer>((answer) =>
    requests.push({ body: body as (typeof requests)[0]['body'], answer }),
  )
/**
 * `count` starts at 1. Waiting is necessary because `loadComments` settles the sort order
 * asynchronously before it sends anything.
 */
const sent = async (count: number) => {
  await vi.waitFor(() => expect(requests.length).toBeGreaterThanOrEqual(count))
  return requests[count - 1]
}
/**
 * The load has already started when this is called, as its promise is an argument. `count` tells
 * which request in the whole test to answer.
 */
async function answered(value: Answer, load: Promise<unknown>, count = 1): Promise<void> {
  ;(await sent(count)).answer(value)
  await load
}

// All endpoints share one `hold`, so request numbers run across them.
beforeEach(() => {
  requests = []
  vi.spyOn(commentApi, 'getCommentListApi').mockImplementation(hold)
  vi.spyOn(commentApi, 'getWaterListApi').mockImplementation(hold)
  vi.spyOn(commentApi, 'getWaterListUnpin').mockImplementation(hold)
  vi.spyOn(commentApi, 'getCommentListUnpin').mockImplementation(hold)
  resetForPost('1')
  Object.assign(state, { uuid: '1', sortBy: 1 })
  topic.value = { uuid: '1', commentCount: 100 } as Post
})
afterEach(() => vi.restoreAllMocks())
// Loaded lists scroll after a short delay. The test environment must not end before.
afterAll(() => new Promise((done) => setTimeout(done, 700)))

test('only the sort order chosen last is shown, whichever response comes first', async () => {
  state.sortBy = 3
  const hot = loadComments(null, true)
  // The first request must be out before the second load starts. Otherwise the first load would
  // stop before sending, and only one request would be recorded.
  await sent(1)
  state.sortBy = 1
  const newest = loadComments(null, true)
  await answered(page('9 8'), newest, 2)
  // This response comes last but belongs to an older reload, so it must not replace "9 8".
  await answered(page('5 4'), hot)
  expect(shown()).toBe(' | 9 8 | ')
  expect(requests.map(({ body }) => body.sortBy)).toEqual([3, 1])
})

test('a response for the previous post is ignored', async () => {
  const load = loadComments(null, true)
  await sent(1)
  // The load remembers the post it was started for, so changing the post is enough to make its
  // response outdated.
  resetForPost('2')
  await answered(page('9 8'), load)
  expect(shown()).toBe(' |  | ')
})

test('after a failed reload the next request loads the first page again', async () => {
  await answered(page('9 8'), loadComments(null, true))
  state.sortBy = 3
  // The old comments stay on screen, but they no longer match the selected order. The list is
  // marked as stale.
  await answered(failed, loadComments(null, true), 2)
  expect(shown()).toBe(' | 9 8 | ')
  await answered(page('5 4'), loadComments(), 3)
  // A plain call would normally continue after comment 8. The empty cursor shows that it became a
  // reload.
  expect(requests[2].body.page).toMatchObject({ isNext: 0, lastCommentId: '' })
  expect(shown()).toBe(' | 5 4 | ')
})

test('the filter button changes only when the filtered list has loaded', async () => {
  await answered(page('9 8'), loadComments(null, true))
  await answered(failed, filterComments(['7']), 2)
  // The filter is already stored in `maskIds`, but the button must describe the unfiltered
  // comments still on screen. The next plain load applies the filter and updates the button.
  expect([shown(), isLookOnlyAuthor.value]).toEqual([' | 9 8 | ', false])
  await answered(page('8'), loadComments(), 3)
  expect([shown(), isLookOnlyAuthor.value]).toEqual([' | 8 | ', true])
})

test('a comment that is loaded twice is listed once, at its new position', async () => {
  await answered(page('9 8 7', { top: [record('3')] }), loadComments(null, true))
  // 8 is already a normal comment and 3 a pinned one. Both are dropped from their old places
  // before the page is appended, which leaves 9 7 and then 8 6 3.
  await answered(page('8 6 3'), loadComments(), 2)
  expect(requests[1].body.page).toMatchObject({ lastCommentId: '7', lastCreationDate: 7 })
  expect(shown()).toBe(' | 9 7 8 6 3 | ')
  // Dropping duplicates must not lower the post's count, unlike removing a comment.
  expect(topic.value?.commentCount).toBe(100)
})

test('above the first spam comment, scrolling up loads the normal comments', async () => {
  const jump = reloadWaterListFromBottom()
  // Jumping to the last spam comments leaves the list of normal ones empty. `allowDown` says that
  // more spam comments come before these.
  await answered(page('2 1', { allowDown: true, allowUp: false }), jump)
  state.pageParam.isNext = 1
  await answered(page('4 3'), loadComments(), 2)
  expect(commentApi.getWaterListApi).toHaveBeenCalledOnce()
  // The previous page had no earlier spam comments, so scrolling up now leaves the spam list. No
  // normal comment is loaded to continue from, so their last page is requested.
  await answered(page('7 6', { allowDown: true, allowUp: false }), loadComments(), 3)
  expect(commentApi.getCommentListUnpin).toHaveBeenCalledOnce()
  expect(shown()).toBe(' | 7 6 | 4 3 2 1')
  // With 7 loaded, an ordinary cursor works again. This page has nothing before it, so its pinned
  // comment is shown as well.
  await answered(page('9 8', { top: [record('5')] }), loadComments(), 4)
  expect(requests[3].body.page).toMatchObject({ isNext: 1, firstCommentId: '7' })
  expect(shown()).toBe('5 | 9 8 7 6 | 4 3 2 1')
})

// The removed comment has 5 replies, so the post's count drops by 6, from 100 to 94. A failed
// request proves nothing about the comment, so nothing changes.
test.each([
  { name: 'stays if the request fails', answer: failed, listed: '9 8', count: 100 },
  { name: 'is removed if the response lacks it', answer: page('7'), listed: '9', count: 94 },
])('a reloaded comment $name', async ({ answer, listed, count }) => {
  const first = page('9')
  first.data!.list.push(record('8', 5))
  await answered(first, loadComments(null, true))
  await answered(answer, refreshComment('8'), 2)
  expect(ids(state.commentList)).toBe(listed)
  expect(topic.value?.commentCount).toBe(count)
})

test('the page of a deleted post closes 3 seconds after the user has come back to it', async () => {
  vi.useFakeTimers()
  const leave = vi.spyOn(window.history, 'back').mockReturnValue()
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false)
  const tellReason = vi.fn()
  void closeGonePost(tellReason)
  // The page is hidden right after the first message was started. When the 3 seconds end, it is
  // still covered, so closing waits and the message is repeated later.
  isHidden.mockReturnValue(true)
  await vi.advanceTimersByTimeAsync(10000)
  isHidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.advanceTimersByTimeAsync(2900)
  // Two messages, one before the page was covered and one after the return. The 3 seconds start
  // again with the second, so after 2.9 seconds the page is still open.
  expect([tellReason.mock.calls.length, leave.mock.calls.length]).toEqual([2, 0])
  await vi.advanceTimersByTimeAsync(10000)
  // `vi.restoreAllMocks` doesn't bring back the real timers, and the final `afterAll` waits for a
  // real timeout.
  vi.useRealTimers()
  expect([tellReason.mock.calls.length, leave.mock.calls.length]).toEqual([2, 1])
})
