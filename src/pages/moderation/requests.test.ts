/*
 * Checks which request leaves the moderation pages for a given URL and choice, and how the
 * progress and outcome of a task and the image columns are worked out. Before each test the
 * methods of `postApi` are replaced by mocks that log their name and arguments in `sent` and
 * answer with success. The tests then compare that log with the expected calls, so a wrong method
 * shows up as well as a wrong body.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { postApi } from '../../core/api/postApi'
import type { Query } from '../../core/page/url'
import { auditTaskApi } from './adminDelete/api'
import {
  buildAdminDeleteRequest,
  chooseAdminReason,
  emptyAdminChoices,
} from './adminDelete/deletion'
import { sendApplication } from './applyDeletion/applications'
import { chooseReason } from './deletion/choices'
import { deleteState, initDeletePage } from './deletion/deleteState'
import { sendDeletion } from './deletion/deletions'
import { layOutTiles } from './recommend/tiles'
import { initReport, reportState, sendReport } from './report/reportState'
import { taskOutcome } from './taskProgress/taskOutcome'
import { taskStatusDialog } from './taskProgress/taskStatusDialog'

/**
 * Shared by the tests and emptied before each one, hence a constant array that is changed in
 * place.
 */
const sent: [method: string, ...given: unknown[]][] = []

beforeEach(() => {
  sent.length = 0
  const answer = { status: '0', message: 'success', data: null }
  // The cast allows access by name, so that one loop can mock the methods whatever their
  // signatures are.
  const methods = postApi as unknown as Record<string, (...given: unknown[]) => unknown>
  for (const name of Object.keys(methods))
    vi.spyOn(methods, name).mockImplementation((...given) => {
      sent.push([name, ...given])
      return Promise.resolve(answer)
    })
  // With both lists filled, `initReport` and `initDeletePage` skip loading the reasons, which
  // would go through an API that is not mocked here.
  reportState.reasonList = [{ optionId: '7', name: '广告' }]
  deleteState.reasonList = [reason]
})
afterEach(() => vi.restoreAllMocks())

/**
 * Declared below `beforeEach`, which is fine because the callback runs only after the module has
 * been evaluated.
 */
const reason = {
  id: '3',
  content: '广告',
  message: '请勿发布广告',
  negativeScore: 10,
  friendlyScore: 5,
  estopTime: 2,
}

// `listed` is the request for a reason from the list, `own` the one for a written reason. If both
// are undefined, nothing may be sent.
test.each<{ query: Query; listed?: unknown[]; own?: unknown[] }>([
  {
    query: { uuid: '1' },
    listed: ['reportPost', { optionId: '7', reason: null, postId: '1' }],
    own: ['reportPost', { optionId: '', reason: ' 刷屏', postId: '1' }],
  },
  {
    query: { uuid: '1', commentId: '2' },
    listed: ['reportComment', { optionId: '7', reason: null, commentId: '2' }],
    own: ['reportComment', { optionId: '', reason: ' 刷屏', commentId: '2' }],
  },
  {
    query: { commentId: '2', replyId: '3' },
    listed: ['reportReply', { optionId: '7', reason: null, replyId: '3' }],
    own: ['reportReply', { optionId: '', reason: ' 刷屏', replyId: '3' }],
  },
  {
    query: { uuid: '1', bulletId: '4' },
    listed: ['reportSubtitleNew', { postId: '1', barrageId: '4', optionIds: ['7'] }],
    own: ['reportSubtitleNew', { postId: '1', barrageId: '4', otherReason: ' 刷屏' }],
  },
  {
    query: { messageBoardId: '5' },
    listed: ['spaceDenounce', { messageBoardId: '5', otherReason: '', optionIdList: ['7'] }],
    own: ['spaceDenounce', { messageBoardId: '5', otherReason: ' 刷屏', optionIdList: [] }],
  },
  { query: {}, listed: undefined, own: undefined },
])('a report of $query sends the right request', async ({ query, listed, own }) => {
  await initReport(query)
  // The text must not reach the request, since a listed option is chosen. The mocks log a call at
  // once, so the promise need not be awaited.
  sendReport({ ...reportState, optionId: '7', reason: '没有发出去的话' })
  // The leading space checks that the text is sent untrimmed.
  sendReport({ ...reportState, optionId: 'other', reason: ' 刷屏' })
  // Drops the undefined expectations of the query without ids, leaving an empty list.
  expect(sent).toEqual([listed, own].filter(Boolean))
})

// Where a query has both a comment and a reply, the reply must win.
test.each<{ query: Query; request: unknown[] }>([
  { query: { uuid: '1' }, request: ['applyDeletePost', { postId: '1', reason: '' }] },
  { query: { commentId: '2' }, request: ['applyDeleteComment', { commentId: '2', reason: '' }] },
  {
    query: { commentId: '2', replyId: '3' },
    request: ['applyDeleteReply', { replyId: '3', reason: '' }],
  },
  {
    query: { messageBoardId: '5' },
    request: ['applyDeleteMessageBoard', { messageBoardId: '5', reason: '' }],
  },
])('asking for the deletion of $query sends the right request', ({ query, request }) => {
  sendApplication(query, '')
  expect(sent).toEqual([request])
})

/**
 * What `buildDeleteRequest` makes of `reason`: a `friendlyScore` of 5 turns `subFriendlyScore`
 * into 1, and `estopTime` stays 0 although the reason has 2.
 */
const full = {
  reasonIdList: ['3'],
  memo: '',
  deleteMessage: '请勿发布广告',
  subFriendlyScore: 1,
  isSendMessage: 1,
  negativeScore: 10,
  friendlyScore: 5,
  isDeleteDoEstop: 0,
  estopTime: 0,
}
/**
 * The body for images and for `videoDel`, before the id is added.
 */
const brief = { reasonIdList: ['3'], memo: '' }
/**
 * Without this parameter a post, comment or reply is not deleted, as the last case below shows.
 */
const common = { deleteContentType: 'commonDeleteType' }

test.each<{ query: Query; request?: unknown[] }>([
  { query: { ...common, uuid: '1' }, request: ['deletePost', '1', full] },
  {
    query: { ...common, commentId: '2' },
    request: ['deleteComment', '2', { ...full, idList: ['2'] }],
  },
  { query: { ...common, replyId: '3' }, request: ['deleteReply', '3', { ...full, idList: ['3'] }] },
  { query: { attachId: '4' }, request: ['attachDel', '4', { ...full, idList: ['4'] }] },
  {
    query: { attachId: '4', type: 'reject' },
    request: ['attachDisapprove', '4', { ...full, idList: ['4'] }],
  },
  { query: { imageId: '5' }, request: ['imageDel', '5', { ...brief, imageId: '5' }] },
  {
    query: { imageId: '5', type: 'reject' },
    request: ['imageDisapprove', { ...brief, imageId: '5' }],
  },
  { query: { videoId: '6' }, request: ['videoDel', '6', { ...brief, videoId: '6' }] },
  {
    query: { videoId: '6', type: 'reject' },
    request: ['videoDisapprove', { ...full, videoId: '6', idList: ['6'] }],
  },
  {
    query: { messageBoardId: '7' },
    request: ['messageBoardDel', { ...full, messageBoardId: '7' }],
  },
  { query: { commentId: '2' }, request: undefined },
])('the deletion of $query sends the right request', async ({ query, request }) => {
  // The page was opened for another post before, which must not affect this request.
  await initDeletePage({ ...common, uuid: '9', type: 'reject' })
  await initDeletePage(query)
  // Must follow `initDeletePage`, which resets the choices.
  chooseReason(deleteState, reason)
  sendDeletion(deleteState)
  expect(sent).toEqual(request ? [request] : [])
})

test('deletions in a review queue contain the scores, and a written reason only for "other"', () => {
  const preset = {
    selected: ['1', '2'],
    apiName: 'bulletFail',
    showBottomBox: true,
    userViewStatus: '4',
    taskTipsText: '删除弹幕数',
  } as const
  // Reads `choices` only when called, so it may be defined before it. The ids are copied because
  // `preset` is readonly.
  const request = (showBottomBox = true) =>
    buildAdminDeleteRequest({ ...preset, selected: ['1', '2'], showBottomBox }, choices)
  const choices = emptyAdminChoices()
  chooseAdminReason(choices, { id: 'other', message: '' })
  // Written after "other" was chosen; the listed reason chosen later must remove it from the
  // request.
  choices.memo = '看不懂'
  expect(request()).toEqual({
    userViewStatus: '4',
    reasonIdList: [],
    idList: ['1', '2'],
    memo: '看不懂',
    negativeScore: 0,
    friendlyScore: 0,
    deleteMessage: '',
    isSendMessage: 0,
    isDeleteDoEstop: 0,
    subFriendlyScore: 0,
  })
  chooseAdminReason(choices, reason)
  const listed = { reasonIdList: ['3'], memo: '' }
  const scores = { negativeScore: 10, friendlyScore: 5, isDeleteDoEstop: 1, subFriendlyScore: 1 }
  // Compares only the fields named here, unlike `toEqual` below.
  expect(request()).toMatchObject({ ...listed, ...scores, deleteMessage: '请勿发布广告' })
  // Without the bottom box the scores, message and suspension must not take effect. `toEqual` also
  // fails if either score is present with a defined value.
  expect(request(false)).toEqual({
    ...listed,
    userViewStatus: '4',
    idList: ['1', '2'],
    deleteMessage: '',
    isSendMessage: 0,
    isDeleteDoEstop: 0,
    subFriendlyScore: 0,
  })
})

const task = { taskMattersTotalCount: 3, taskMattersFinishedCount: 3 }
// Status 10 alone is a success, but an error message turns it into an error. The code "55604"
// gives a warning and keeps the success text. A null task counts as failed.
test.each([
  { end: { ...task, status: 10 }, type: 'success', message: '操作成功' },
  { end: { ...task, status: 2 }, type: 'error', message: '操作失败' },
  { end: { ...task, status: 10, errorMessage: '一条失败' }, type: 'error', message: '一条失败' },
  { end: { ...task, status: 10, errorCode: '55604' }, type: 'warning', message: '操作成功' },
  { end: null, type: 'error', message: '操作失败' },
] as const)('a task that ended with $end shows "$message"', ({ end, type, message }) => {
  expect(taskOutcome(end)).toEqual({ type, message })
})

test.each([
  {
    name: 'until it has ended, despite a timeout',
    answers: ['', '6604029', '0'],
    ends: 'asked 3 times, 4000',
  },
  { name: 'until the service reports an error', answers: ['47000'], ends: 'asked 1 times, 2000' },
])('the status of a task is requested every second $name', async ({ answers, ends }) => {
  // Also replaces `Date`, so the time measured below advances with the fake timers instead of the
  // real clock.
  vi.useFakeTimers()
  const start = Date.now()
  const ask = vi.spyOn(auditTaskApi, 'getTaskStatus').mockImplementation(async () => {
    // Each request takes the next answer; once they are used up, the status is empty.
    const status = answers.shift() ?? ''
    return { status, data: status === '0' ? { ...task, status: 10 } : undefined }
  })
  const closed = new Promise<void>((onClose) => taskStatusDialog.show({ taskId: '9', onClose }))
  // Evaluated when the dialog closes, so it gives the time of closing and not the 9000 ms advanced
  // below.
  const end = closed.then(() => `asked ${ask.mock.calls.length} times, ${Date.now() - start}`)
  // Longer than either case needs. The async variant lets promises settle between the timers,
  // which the polling depends on.
  await vi.advanceTimersByTimeAsync(9000)
  expect(await end).toBe(ends)
  vi.useRealTimers()
})

// The columns are (306 - 6) / 3 = 100 wide. The first three images get the heights 75, 50 and
// 56.25, the last from the default 1600x900. With gaps the columns are then 78, 53 and 59.25 high,
// so the fourth image goes to the middle.
test('each image is added to the shortest column, if necessary with the size in its URL', () => {
  const [left, middle, right] = layOutTiles(
    [
      { id: '1', url: 'https://x.example/pic_800x600.jpg' },
      { id: '2', url: 'https://x.example/a.jpg', width: 100, height: 50 },
      { id: '3', url: 'https://x.example/b.jpg' },
      { id: '4', url: 'https://x.example/c.jpg', width: '300', height: '300' },
    ],
    306,
  )
  const sizes = (tiles: typeof left) => tiles.map(({ id, imgHeight }) => [id, imgHeight])
  expect([left, middle, right].map(sizes)).toEqual([
    [['1', 75]],
    [
      ['2', 50],
      ['4', 100],
    ],
    [['3', 56.25]],
  ])
})
