import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '#host'
import { confirmDialog } from '../../../components/overlays/confirmDialog'
import { type EditorImage, setEditorHtml } from '../../../content/editor'
import { resetForPost } from '../../../core/post'
import type { CommentRecord, Mask, ReplyRecord } from '../../../core/records'
import { commentApi } from '../api'
import { insertSentComment } from '../singleComment'
import { draftKeyOf, replyEditor, replyImages, switchReplyDraft } from './drafts'
import { submitReply } from './sendReply'
import { type Answered, composerPopupVisible, replyTarget } from './state'

vi.mock('../../../components/overlays/confirmDialog', () => ({ confirmDialog: vi.fn() }))
vi.mock('../singleComment', () => ({ insertSentComment: vi.fn() }))

const ok = <T>(data: T) => ({ status: '0', message: 'success', data })
const timeout = { status: '2300028' }
const masks = [{ maskId: '7', maskType: 'NICKNAME', isDefault: 1 }] as Mask[]
const comment = { commentId: '11', maskId: '3', maskName: '<小满>' } as CommentRecord
const reply = { ...comment, commentReplyId: '12' } as unknown as ReplyRecord
const picture = (uploadState: number, id = '5') =>
  ({ id: `p${id}`, uploadState, uploadRes: { id } }) as EditorImage

const toasts: string[] = []

function write(html: string, target?: Answered, images: EditorImage[] = []): void {
  replyTarget.value = target
  switchReplyDraft()
  setEditorHtml(replyEditor, html)
  if (!target) replyImages.value = images
  composerPopupVisible.value = true
}

beforeEach(() => {
  vi.restoreAllMocks()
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
  resetForPost(String(Math.random()).slice(2))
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
    name: 'an answer to a comment',
    target: comment,
    sent: { content: '好', attachments: null, toCommentReplyId: undefined, toMaskId: '3' },
  },
  {
    name: 'an answer to a reply',
    target: reply,
    sent: { content: '@&lt;小满&gt; 好', toCommentReplyId: '12', toMaskId: '3' },
  },
])('$name is sent as the services want it, and leaves nothing behind', async (item) => {
  write('<p>好</p>', item.target, item.images)
  await submitReply()
  const { mock } = vi.mocked(item.target ? commentApi.sendReply : commentApi.sendComment)
  expect(mock.calls[0][1]).toMatchObject({ maskId: '7', mobileType: '', ...item.sent })
  expect(insertSentComment).toHaveBeenCalledWith(
    item.target,
    expect.objectContaining({ data: item.target ? '98' : '99' }),
    true,
  )
  expect([composerPopupVisible.value, replyEditor.editorHasContent]).toEqual([false, false])
  expect(replyImages.value).toEqual([])
})

test.each([
  { name: 'blanks', html: '<p> &nbsp;<br></p>', toast: '评论内容不能为空' },
  { name: 'a picture on its way', images: [picture(0)], toast: /未上传完成/ },
  { name: 'a failed picture', images: [picture(-1), picture(0)], toast: /有 1 张图片上传失败/ },
])('$name: nothing is sent', async ({ html = '<p>好</p>', images, toast }) => {
  write(html, undefined, images)
  await submitReply()
  expect(toasts).toEqual([expect.stringMatching(toast)])
  expect(commentApi.sendComment).not.toHaveBeenCalled()
})

test('pictures of an unsent comment hold up no answer', async () => {
  write('<p>图</p>', undefined, [picture(0)])
  write('<p>好</p>', comment)
  await submitReply()
  expect(commentApi.sendReply).toHaveBeenCalledTimes(1)
  replyTarget.value = undefined
  expect(replyImages.value).toHaveLength(1)
})

test.each([
  {
    name: 'refused',
    prepare: () =>
      vi.mocked(commentApi.sendComment).mockResolvedValue({ status: '55013', message: '不行' }),
  },
  {
    name: 'declined at the warning',
    prepare() {
      const warning = ok({ estopFlag: '1', estopDate: 0, maskStringsFlag: 1 as const })
      vi.mocked(commentApi.checkMaskStringsAndEstopForComment).mockResolvedValue(warning)
      vi.mocked(confirmDialog).mockResolvedValue(false)
    },
  },
])('what was $name stays in the composer', async ({ prepare }) => {
  prepare()
  write('<p>很长的一段话</p>')
  await submitReply()
  expect(composerPopupVisible.value).toBe(true)
  expect(replyEditor.html).toBe('<p>很长的一段话</p>')
  expect(insertSentComment).not.toHaveBeenCalled()
})

test('two taps on "send" send once', async () => {
  write('<p>好</p>')
  await Promise.all([submitReply(), submitReply()])
  expect(commentApi.sendComment).toHaveBeenCalledTimes(1)
})

test.each([
  {
    name: 'arrived all the same',
    list: [{ maskId: '7', content: '<p>好</p>', createTime: Date.now(), commentId: '97' }],
    sends: 1,
    id: '97',
  },
  {
    name: 'was lost',
    list: [{ maskId: '7', content: '<p>好</p>', createTime: 1, commentId: '96' }],
    sends: 2,
    id: '99',
  },
])('tried again after silence, a comment that $name stands there once', async (item) => {
  vi.mocked(commentApi.sendComment).mockResolvedValueOnce(timeout as never)
  vi.mocked(confirmDialog).mockResolvedValue(true)
  vi.spyOn(commentApi, 'getCommentListPin').mockResolvedValue(ok({ list: item.list }) as never)
  write('<p>好</p>')
  await submitReply()
  expect(commentApi.sendComment).toHaveBeenCalledTimes(item.sends)
  const [, sent] = vi.mocked(insertSentComment).mock.calls[0]
  expect(sent.data).toBe(item.id)
})

test('each text waits for its own target', () => {
  write('<p>给评论</p>', comment)
  write('<p>给帖子</p>')
  replyTarget.value = comment
  switchReplyDraft()
  expect(replyEditor.html).toBe('<p>给评论</p>')
  // Services number comments and replies apart.
  expect(draftKeyOf({ ...reply, commentReplyId: '11' })).not.toBe(draftKeyOf(comment))
})
