/*
 * Checks how the patrol list is loaded page by page, including failures, deletions and late
 * answers. A spy on `getPatrolList` supplies the answers, and the tests compare the requested page
 * numbers and the resulting state. That state is shared by the module, so it is reset before each
 * test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { postApi } from '../../../core/api/postApi'
import { isPatrolMode, resetForPost, commentListState as state } from '../../../core/post'
import { dropPatrolEntries, loadPatrolList } from './patrolList'

/**
 * Entry 7 stands for a reply, with the reply id 77; the others have an empty one.
 */
const page = (ids: string, totalPages = 3) => ({
  status: '0',
  data: {
    top: [],
    list: ids
      .split(' ')
      .map((commentId) => ({ commentId, replyId: commentId === '7' ? '77' : '' })),
    page: { totalPages, totalRows: 9 },
    emojiData: [],
  },
})
const ids = () => state.patrolCommentList.map(({ commentId }) => commentId).join(' ')

beforeEach(() => {
  vi.restoreAllMocks()
  resetForPost('1')
  state.uuid = '1'
})

test('pages are loaded one after the other, and a failed one is requested again', async () => {
  const send = vi.spyOn(postApi, 'getPatrolList')
  const answers = [page('1 2'), { status: '500' }, page('2 7', 2)]
  for (const answer of answers) {
    send.mockResolvedValueOnce(answer as never)
    await loadPatrolList()
  }
  // The failed request must not advance the page, so page 2 is requested twice. Its second answer
  // reports 2 pages in total, which ends the list.
  expect(send.mock.calls.map(([, { pageParam }]) => pageParam.curPage)).toEqual([1, 2, 2])
  // New comments move entries to the next page, so the list can contain an entry twice.
  expect([ids(), state.patrolHasNext]).toEqual(['1 2 2 7', false])
  expect(state.patrolCommentList[3]).toMatchObject({ commentReplyId: '77' })
})

test('after a deletion the last page is reloaded, and only its new entries are added', async () => {
  const send = vi.spyOn(postApi, 'getPatrolList')
  for (const answer of [page('1 2'), page('3 7'), page('7 8')]) {
    send.mockResolvedValueOnce(answer as never)
    await loadPatrolList()
    // Deletes entry 1 after the second page. Page 2 is then requested again and returns 7 and 8;
    // since 7 is already listed, only 8 is added.
    if (ids() === '1 2 3 7') dropPatrolEntries(({ commentId }) => commentId === '1')
  }
  expect(send.mock.calls.map(([, { pageParam }]) => pageParam.curPage)).toEqual([1, 2, 2])
  expect([ids(), state.patrolCurPage]).toEqual(['2 3 7 8', 3])
})

test('a response after the list was closed is ignored', async () => {
  isPatrolMode.value = true
  vi.spyOn(postApi, 'getPatrolList').mockResolvedValue(page('1') as never)
  const load = loadPatrolList()
  // Has to happen between the start of the request and the `await`, so that the answer arrives
  // after the mode has ended.
  isPatrolMode.value = false
  await load
  expect(ids()).toBe('')
})
