/*
 * Tests how posts are loaded, refreshed and shown, with the post API mocked. Each mocked request
 * leaves its resolver in pending under the uuid, so a test decides when and in which order
 * responses arrive. Where only the handling of a response matters, tests pass it to
 * applyTopicDetail directly. The tests share the module's state and therefore begin by switching
 * to another post.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Post, PostField } from '../records'
import {
  applyTopicDetail,
  detailPermission,
  initDetailFromQuery,
  isFavorited,
  isPreview,
  loadTopicDetail,
  onPostLoaded,
  orderTopicFields,
  topic,
  topicUuid,
} from './index'
import { cleanInterviewTitle } from './interviewTitle'

type Answer = { status: string; message: string; data: Partial<Post> | null }
const pending: Record<string, (answer: Answer) => void> = {}
vi.mock('../api/postLoadApi', () => ({
  postLoadApi: {
    getTopDetail: (uuid: string) =>
      new Promise((resolve) => {
        // A repeated request for the same uuid overwrites the earlier resolver; a test that needs
        // the old one has to save it first.
        pending[uuid] = resolve
      }),
  },
}))
const answer = (uuid: string): Answer => ({
  status: '0',
  message: 'success',
  data: { uuid, title: uuid, status: 1, fields: [] },
})
const failure = (status: string): Answer => ({ status, message: '', data: null })

// Changing the uuid makes initDetailFromQuery reset what the previous test left, so uuids such as
// 1 can be used again.
beforeEach(() => initDetailFromQuery({ uuid: 'none' }))

test('fields are sorted for display, and those that only the composer needs are removed', () => {
  const types = 'VIDEO CONTENT TITLE TEXT VOTE MASK PICTURE ATTACHMENT TEXTAREA'.split(' ')
  const fields = types.map((fieldType) => ({ fieldType }) as PostField)
  expect(orderTopicFields(fields).map(({ fieldType }) => fieldType)).toEqual(
    'VIDEO PICTURE TEXT CONTENT TEXTAREA VOTE ATTACHMENT'.split(' '),
  )
})

test('a late response for an earlier post is ignored', async () => {
  initDetailFromQuery({ uuid: '1' })
  const first = loadTopicDetail()
  initDetailFromQuery({ uuid: '2' })
  const second = loadTopicDetail()
  // Answers post 2 before post 1, whose response then no longer matches the current uuid and must
  // leave the favourite flag alone.
  pending[2](answer('2'))
  await second
  isFavorited.value = true
  pending[1](answer('1'))
  await first
  expect([topic.value?.uuid, topicUuid.value, isFavorited.value]).toEqual(['2', '2', true])

  // boxid serves as the uuid if that is absent, and the switch clears the old post before any
  // response arrives.
  initDetailFromQuery({ boxid: '3' })
  expect([topic.value, topicUuid.value, isFavorited.value]).toEqual([null, '3', false])
})

// A refresh that fails with a timeout or network error keeps the visible post, so its permission
// stays empty; the other kinds replace the post.
test.each([
  { status: '500', first: 'timeout', later: '' },
  { status: '6604029', first: 'netWorkError', later: '' },
  { status: '69005', first: 'del', later: 'del' },
  { status: '55004', first: 'nopermission', later: 'nopermission' },
])(
  'error $status shows "$first", but "$later" if it comes from a refresh',
  async ({ status, first, later }) => {
    initDetailFromQuery({ uuid: '1' })
    const shownAfter = async (response: Answer, full?: boolean) => {
      const load = loadTopicDetail(undefined, full)
      // The request is sent before loadTopicDetail first waits, so its resolver is already in
      // place here.
      pending[1](response)
      await load
      return detailPermission.value
    }
    // The order matters: this failure meets no visible post, while the one after the successful
    // load does.
    expect(await shownAfter(failure(status))).toBe(first)
    expect(await shownAfter(answer('1'))).toBe('')
    expect(await shownAfter(failure(status), false)).toBe(later)
    expect(await shownAfter(answer('1'), false)).toBe('')
    // Even a response with status 0 yields del if the post itself is marked as removed.
    const removed = { ...answer('1').data, status: 2 as const }
    expect(await shownAfter({ ...answer('1'), data: removed }, false)).toBe('del')
  },
)

test('a callback added after loading gets the post at once, and is not called by a refresh', () => {
  applyTopicDetail(answer('7') as never)
  const late = vi.fn()
  onPostLoaded(late)
  applyTopicDetail(answer('7') as never, false)
  expect(late).toHaveBeenCalledTimes(1)
  expect(late.mock.calls[0][0].uuid).toBe('7')
})

test('a failed refresh is retried without counting another view', async () => {
  vi.useFakeTimers()
  initDetailFromQuery({ uuid: '8' })
  applyTopicDetail(answer('8') as never)
  const countView = vi.fn()
  // The post has been shown already, so this registration makes the one call that is expected at
  // the end.
  onPostLoaded(countView)
  const refresh = loadTopicDetail(undefined, false)
  pending[8](failure('500'))
  await refresh
  const before = topic.value
  // Lets the registered retry send its request, which puts a new resolver under 8.
  await vi.advanceTimersByTimeAsync(3000)
  pending[8](answer('8'))
  await vi.advanceTimersByTimeAsync(0)
  vi.useRealTimers()
  // A new object proves that the retry was applied; the unchanged call count proves that it
  // remained a refresh.
  expect(topic.value).not.toBe(before)
  expect(countView).toHaveBeenCalledTimes(1)
})

test('a like given during a refresh is not undone by its response', async () => {
  initDetailFromQuery({ uuid: '9' })
  applyTopicDetail(answer('9') as never)
  const refresh = loadTopicDetail(undefined, false)
  const answerOld = pending[9]
  // Changes a field that loadTopicDetail compares before and after the request, so it discards the
  // old response and loads again.
  if (topic.value) topic.value.isLike = 1
  answerOld(answer('9'))
  // Waits for the second request; answering earlier would call the resolver that is already used
  // up.
  await vi.waitFor(() => expect(pending[9]).not.toBe(answerOld))
  expect(topic.value?.isLike).toBe(1)
  pending[9]({ ...answer('9'), data: { ...answer('9').data, isLike: 1, title: 'new' } })
  await refresh
  expect(topic.value).toMatchObject({ isLike: 1, title: 'new' })
})

// Any non-empty isPreview text counts, even "0", and so does a qrcodeId.
test.each([
  [{ uuid: '1' }, false],
  [{ uuid: '1', isPreview: '0' }, true],
  [{ qrcodeId: 'a' }, true],
])('the query %j is a preview: %s', (query, preview) => {
  initDetailFromQuery(query)
  expect(isPreview.value).toBe(preview)
})

// A rule is removed up to its semicolon, so the space after it stays. Positive margins are kept.
test.each([
  ['margin-left: -20px; color: red', false, ' color: red'],
  ['margin: 0 -5px 0 0;color: red', false, 'color: red'],
  ['margin: 5px; font-family: Arial, &quot;Some-Font&quot;;', true, 'margin: 5px; '],
])('the title style "%s" (fonts removed: %s) is cleaned to "%s"', (style, dropFonts, cleaned) => {
  const title = (text: string) => `<p style="${text}">T</p>`
  expect(cleanInterviewTitle(title(style), dropFonts)).toBe(title(cleaned))
})
