/*
 * Tests sending from the composer down to the calls of `commentApi`, which are replaced by spies.
 * `beforeEach` makes the service accept everything and opens a new post with one name, and the
 * tests then change single answers. `write` fills the composer as a user would, and `submitReply`
 * runs the real code for drafts, names and repeated sending. The confirmation dialog and the
 * insertion of the sent comment are mocked, so that tests can answer questions and read the
 * resulting id.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { host } from '#host'
import { confirmDialog, loadConfirmDialog } from '../../../components/overlays/confirmDialog'
import { type EditorImage, setEditorHtml } from '../../../content/editor'
import { resetForPost, topicUuid } from '../../../core/post'
import type { CommentRecord, Mask, ReplyRecord } from '../../../core/records'
import { userAllInfo } from '../../../core/user/user'
import { commentApi } from '../api'
import { insertSentComment } from '../singleComment'
import { draftKeyOf, replyEditor, replyImages, switchReplyDraft } from './drafts'
import { chooseReplyMask, loadPostMaskList, replyMaskId, selectDefaultReplyMask } from './masks'
import { submitReply } from './sendReply'
import { composerPopupVisible, type ReplyTarget, replyTarget } from './state'

vi.mock('../../../components/overlays/confirmDialog', () => ({
  confirmDialog: vi.fn(),
  loadConfirmDialog: vi.fn(),
}))
vi.mock('../singleComment', () => ({ insertSentComment: vi.fn() }))

const ok = <T>(data: T) => ({ status: '0', message: 'success', data })
const timeout = { status: '2300028' }
/**
 * The only name is the default one, so comments are expected to go out with `maskId` "7".
 */
const masks = [{ maskId: '7', maskType: 'NICKNAME', isDefault: 1 }] as Mask[]
/**
 * The angle brackets in the name show whether a reply to a reply escapes it.
 */
const comment = { commentId: '11', maskId: '3', maskName: '<小满>' } as CommentRecord
const reply = { ...comment, commentReplyId: '12' } as unknown as ReplyRecord
/**
 * An `uploadState` of 0 means still uploading and -1 failed. The tests use 1 for a picture that
 * can be sent.
 */
const picture = (uploadState: number, id = '5') =>
  ({ id: `p${id}`, uploadState, uploadRes: { id } }) as EditorImage

const toasts: string[] = []

/**
 * The target must be set first, because `switchReplyDraft` derives the draft's key from it. Text
 * written before the switch would belong to the previous draft. Images are set only for a comment,
 * as the setter of `replyImages` stores them for the post even while a reply is open.
 */
function write(html: string, target?: ReplyTarget, images: EditorImage[] = []): void {
  replyTarget.value = target
  switchReplyDraft()
  setEditorHtml(replyEditor, html)
  if (!target) replyImages.value = images
  composerPopupVisible.value = true
}

beforeEach(async () => {
  vi.restoreAllMocks()
  // These mocks come from the module factories above and are shared by all tests, so their calls
  // and answers are cleared here.
  vi.mocked(confirmDialog).mockReset()
  vi.mocked(insertSentComment).mockReset()
  toasts.length = 0
  vi.spyOn(host, 'showToastMessage').mockImplementation(({ message }) => {
    toasts.push(String(message))
  })
  vi.spyOn(commentApi, 'getPostMaskList').mockResolvedValue(ok(masks))
  vi.spyOn(commentApi, 'checkMaskStringsAndEstopForComment').mockResolvedValue(
    ok({ estopFlag: 0, maskStringsFlag: 0 }),
  )
  vi.spyOn(commentApi, 'checkMaskStringsAndEstopForReply').mockResolvedValue(
    ok({ estopFlag: 0, maskStringsFlag: 0 }),
  )
  vi.spyOn(commentApi, 'sendComment').mockResolvedValue(ok({ commentId: '99' }))
  vi.spyOn(commentApi, 'sendReply').mockResolvedValue(ok({ replyId: '98' }))
  // Drafts, unanswered comments and pending posts are kept in modules and outlive a test. A random
  // post id keeps them from affecting the next one.
  resetForPost(String(Math.random()).slice(2))
  // The names must be there before a test submits, otherwise the composer refuses to send. The spy
  // for the list therefore has to be installed earlier.
  await selectDefaultReplyMask()
})

test.each([
  { name: 'a comment', target: undefined, sent: { content: '好', attachments: '[]' } },
  {
    name: 'a comment with pictures',
    target: undefined,
    images: [picture(1, '5'), picture(1, '6')],
    sent: { attachments: '[{"id":"5","type":"IMAGE"},{"id":"6","type":"IMAGE"}]' },
  },
  {
    name: 'a reply to a comment',
    target: comment,
    sent: { content: '好', attachments: null, toCommentReplyId: undefined, toMaskId: '3' },
  },
  {
    name: 'a reply to a reply',
    target: reply,
    sent: { content: '@&lt;小满&gt; 好', toCommentReplyId: '12', toMaskId: '3' },
  },
])('$name is sent in the format of the service, and the composer is emptied', async (item) => {
  write('<p>好</p>', item.target, item.images)
  await submitReply()
  const { mock } = vi.mocked(item.target ? commentApi.sendReply : commentApi.sendComment)
  // The second argument is the request body. `toMatchObject` lets each case list only the fields
  // that matter to it.
  expect(mock.calls[0][1]).toMatchObject({ maskId: '7', mobileType: '', ...item.sent })
  expect(insertSentComment).toHaveBeenCalledWith(
    item.target,
    expect.objectContaining({ data: item.target ? '98' : '99' }),
    true,
  )
  expect([composerPopupVisible.value, replyEditor.editorHasContent]).toEqual([false, false])
  expect(replyImages.value).toEqual([])
})

// In the last case one image has failed and one is still uploading. Failures are looked for first,
// and only they are counted, so the message says 1 and not 2.
test.each([
  { name: 'without visible text', html: '<p> &nbsp;<br></p>', toast: '评论内容不能为空' },
  { name: 'with an image that is still uploading', images: [picture(0)], toast: /未上传完成/ },
  {
    name: 'with an image that failed to upload',
    images: [picture(-1), picture(0)],
    toast: /有 1 张图片上传失败/,
  },
])('a comment $name is not sent', async ({ html = '<p>好</p>', images, toast }) => {
  write(html, undefined, images)
  await submitReply()
  expect(toasts).toEqual([expect.stringMatching(toast)])
  expect(commentApi.sendComment).not.toHaveBeenCalled()
})

test('a reply can be sent while images of an unsent comment are uploading', async () => {
  // This picture belongs to the comment on the post. It would block that comment, but
  // `replyImages` is empty while a reply is open.
  write('<p>图</p>', undefined, [picture(0)])
  write('<p>好</p>', comment)
  await submitReply()
  expect(commentApi.sendReply).toHaveBeenCalledTimes(1)
  // Back at the comment, its picture is still there: sending a reply drops only the text draft of
  // that reply.
  replyTarget.value = undefined
  expect(replyImages.value).toHaveLength(1)
})

test.each([
  {
    name: 'the service has rejected',
    // A clear rejection ends the attempt before `finish`, which is the step that drops the draft
    // and closes the composer.
    prepare: () =>
      vi.mocked(commentApi.sendComment).mockResolvedValue({ status: '55013', message: '不行' }),
  },
  {
    name: 'the user has cancelled at a warning',
    prepare() {
      // One flag is a string and the other a number, and both must count as set. Declining ends
      // the attempt before anything is sent.
      const warning = ok({ estopFlag: '1', estopDate: 0, maskStringsFlag: 1 as const })
      vi.mocked(commentApi.checkMaskStringsAndEstopForComment).mockResolvedValue(warning)
      vi.mocked(confirmDialog).mockResolvedValue(false)
    },
  },
])('a comment that $name stays in the composer', async ({ prepare }) => {
  prepare()
  write('<p>很长的一段话</p>')
  await submitReply()
  expect(composerPopupVisible.value).toBe(true)
  expect(replyEditor.html).toBe('<p>很长的一段话</p>')
  expect(insertSentComment).not.toHaveBeenCalled()
})

test('two taps on "send" send one comment', async () => {
  write('<p>好</p>')
  // The first call registers the post before it waits for anything, so the second finds it pending
  // and returns at once.
  await Promise.all([submitReply(), submitReply()])
  expect(commentApi.sendComment).toHaveBeenCalledTimes(1)
})

/**
 * A list with one comment that matches the sent one in name, text and number of pictures. Only
 * `createTime` decides whether it can be the comment just sent: 1 is far too early, the current
 * time fits.
 */
const written = (createTime: number, commentId: string) => ({
  status: '0',
  data: { list: [{ maskId: '7', content: '<p>好</p>', createTime, commentId, attachments: '[]' }] },
})

// `asks` counts the questions to the user, `sends` the requests to publish, and `id` is the
// comment inserted at the end. In the last case the check fails after the send and again after the
// first "retry", so there are two questions but only one request.
test.each([
  {
    name: 'published despite a timeout',
    failure: timeout,
    found: written(Date.now(), '97'),
    asks: 0,
    sends: 1,
    id: '97',
  },
  {
    name: 'published despite a network failure',
    failure: { status: '' },
    found: written(Date.now(), '95'),
    asks: 0,
    sends: 1,
    id: '95',
  },
  {
    name: 'not published, and sent again',
    failure: timeout,
    found: written(1, '96'),
    asks: 1,
    sends: 2,
    id: '99',
  },
  {
    name: 'check failed, so not sent again',
    failure: timeout,
    found: timeout,
    asks: 2,
    sends: 1,
    id: undefined,
  },
])('a comment is published only once: $name', async ({ failure, found, asks, sends, id }) => {
  // Only the first request fails. A second one gets the answer from `beforeEach`, with the id
  // "99".
  vi.mocked(commentApi.sendComment).mockResolvedValueOnce(failure as never)
  // The user agrees to the first retry and declines the second, which ends the loop when the check
  // keeps failing.
  vi.mocked(confirmDialog).mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  vi.spyOn(commentApi, 'getCommentListPin').mockResolvedValue(found as never)
  // Only `setTimeout` is faked, to skip the pause between two looks at the list. The clock stays
  // real, because creation times are compared with it.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  write('<p>好</p>')
  const sending = submitReply()
  await vi.advanceTimersByTimeAsync(5000)
  await sending
  expect(confirmDialog).toHaveBeenCalledTimes(asks)
  expect(commentApi.sendComment).toHaveBeenCalledTimes(sends)
  // Nothing is inserted if the check failed, so there is no first call to read from.
  expect(vi.mocked(insertSentComment).mock.calls[0]?.[1].data).toBe(id)
})

test('a comment without a response is not sent twice, but a new one with the same text is sent', async () => {
  vi.mocked(commentApi.sendComment).mockResolvedValueOnce(timeout as never)
  vi.mocked(confirmDialog).mockResolvedValue(false)
  // The single answer is used up first: the check right after sending fails, and the user declines
  // to retry. The second submission finds comment "94" and finishes without sending.
  vi.spyOn(commentApi, 'getCommentListPin')
    .mockResolvedValue(written(Date.now(), '94') as never)
    .mockResolvedValueOnce(timeout as never)
  write('<p>好</p>')
  await submitReply()
  await submitReply()
  expect(commentApi.sendComment).toHaveBeenCalledTimes(1)
  // Finding "94" has cleared the note about the unanswered comment, so the same text now counts as
  // new and is sent without a search.
  write('<p>好</p>')
  await submitReply()
  expect(commentApi.sendComment).toHaveBeenCalledTimes(2)
})

test('the question whether to retry a comment appears only on its post', async () => {
  vi.mocked(commentApi.checkMaskStringsAndEstopForComment).mockResolvedValueOnce(timeout as never)
  vi.mocked(confirmDialog).mockResolvedValue(true)
  const post = topicUuid.value
  write('<p>好</p>')
  // The user leaves the post while the dialog's files load.
  const leaving = new Promise<void>((resolve) => {
    // Leaving the post at this moment means that `ask` finds another post on screen when the
    // dialog is ready, and has to wait.
    vi.mocked(loadConfirmDialog).mockImplementationOnce(async () => {
      resetForPost('next')
      resolve()
      return [] as never
    })
  })
  const sending = submitReply()
  await leaving
  await selectDefaultReplyMask()
  write('<p>另一条</p>')
  // The first comment is still waiting for its question, but only its own post is blocked, so this
  // one can be sent.
  await submitReply()
  expect(vi.mocked(commentApi.sendComment).mock.calls.map(([id]) => id)).toEqual(['next'])
  expect(confirmDialog).not.toHaveBeenCalled()

  // The return to the post releases the waiting question. The retry sends the copied text "好", not
  // what was written on the other post.
  resetForPost(post)
  await sending
  expect(confirmDialog).toHaveBeenCalledTimes(1)
  expect(commentApi.sendComment).toHaveBeenLastCalledWith(
    post,
    expect.objectContaining({ content: '好' }),
  )
})

test('the question whether to retry a comment does not appear for another user', async () => {
  vi.mocked(commentApi.checkMaskStringsAndEstopForComment).mockResolvedValueOnce(timeout as never)
  // Signs the user out again even if an assertion fails, so that later tests do not start with
  // this account.
  onTestFinished(() => void (userAllInfo.value = {}))
  userAllInfo.value = { userId: '1' }
  await selectDefaultReplyMask()
  const post = topicUuid.value
  write('<p>好</p>')
  // The composer is copied before the first wait, so the comment already carries user "1" as its
  // author when the post and the user change below.
  const sending = submitReply()
  resetForPost('next')
  userAllInfo.value = { userId: '2' }
  resetForPost(post)
  await sending
  expect(confirmDialog).not.toHaveBeenCalled()
})

test('each reply target has its own draft', () => {
  write('<p>给评论</p>', comment)
  write('<p>给帖子</p>')
  replyTarget.value = comment
  switchReplyDraft()
  expect(replyEditor.html).toBe('<p>给评论</p>')
  // Both ids are "11" here, yet the keys differ: "reply 11" and "comment 11".
  expect(draftKeyOf({ ...reply, commentReplyId: '11' })).not.toBe(draftKeyOf(comment))
})

/**
 * None of these names is marked as default, so the first one is preselected.
 */
const named = (...ids: string[]) =>
  ok(ids.map((maskId) => ({ maskId, maskType: 'NICKNAME' }) as Mask))

test('a comment is sent under the name on screen, or not at all', async () => {
  const list = vi.mocked(commentApi.getPostMaskList)
  const clock = vi.spyOn(performance, 'now')
  let now = 0
  // Submits after moving the mocked clock forward by `pause`, and resolves with the name used, or
  // undefined if nothing was sent. Earlier calls are cleared, so the first call is the one from
  // this submission.
  const sentAs = async (pause = 1000) => {
    vi.mocked(commentApi.sendComment).mockClear()
    write('<p>好</p>')
    clock.mockReturnValue((now += pause))
    await submitReply()
    return vi.mocked(commentApi.sendComment).mock.calls[0]?.[1].maskId
  }
  resetForPost('1')
  list.mockResolvedValue({ status: '500' })
  await selectDefaultReplyMask()
  expect(await sentAs(), 'no names').toBeUndefined()
  expect(toasts).toEqual(['发送失败'])

  list.mockResolvedValue(named('real', 'nick'))
  await loadPostMaskList()
  expect(await sentAs(100), 'the name has just appeared').toBeUndefined()
  expect(await sentAs(), 'nobody has chosen').toBe('real')
  chooseReplyMask('nick')
  // This shorter list arrives only with the reload that follows a successful send. The next
  // comment still goes out with the old list, the one after it with the new list.
  list.mockResolvedValue(named('real'))
  expect(await sentAs()).toBe('nick')
  expect(await sentAs(), 'the list after sending lacks it').toBe('nick')

  resetForPost('2')
  await loadPostMaskList()
  expect(replyMaskId.value, 'another post').toBe('real')
  resetForPost('1')
  await loadPostMaskList()
  // The user chose "nick" on this post before. Sending under "real" instead would publish the
  // comment under a name the user did not pick, so nothing is sent until the list contains "nick"
  // again.
  expect(await sentAs(), 'the list lacks what was chosen earlier').toBeUndefined()
  list.mockResolvedValue(named('real', 'nick'))
  await loadPostMaskList()
  expect(await sentAs()).toBe('nick')
})
