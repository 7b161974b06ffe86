/*
 * Tests approving and deleting against a mocked service. Questions, toasts and the progress dialog
 * push their texts into one shared list, so a test can compare what the moderator sees and in
 * which order. The returned ids are compared as well: a list of handled ids, an empty list for
 * outdated items, or undefined.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '#host'
import { confirmDialog } from '../../../components/overlays/confirmDialog'
import type { Id, ViewStatus } from '../../../core/records'
import { taskStatusDialog } from '../../moderation'
import { approving, deleting } from './actions'
import type { Selection } from './types'

// Replaces only the dialog function and keeps the module's other exports, such as the style that
// `deleting` spreads into its options.
vi.mock('../../../components/overlays/confirmDialog', async (original) => ({
  ...(await original<object>()),
  confirmDialog: vi.fn(),
}))

/**
 * Shared by the tests, so it is emptied before each one. Tests that run several actions also empty
 * it in between.
 */
const shown: string[] = []
beforeEach(() => {
  vi.restoreAllMocks()
  vi.mocked(confirmDialog).mockResolvedValue(true)
  shown.length = 0
  vi.spyOn(host, 'showToastMessage').mockImplementation(({ message }) => {
    shown.push(message)
  })
  vi.spyOn(taskStatusDialog, 'show').mockImplementation(({ taskId, taskTipsText, onClose }) => {
    shown.push(`task ${taskId}: ${taskTipsText}`)
    // Closes the dialog at once. Without this call `finish` would wait forever, because its
    // promise resolves only through `onClose`.
    onClose?.()
  })
})

const select = (ids: Id[], viewStatus: ViewStatus = '0', agrees = true): Selection => ({
  ids,
  viewStatus,
  ask: async ({ message, subTitle }) => {
    shown.push(`ask: ${subTitle || message}`)
    return agrees
  },
  // The moderator stays on the tab by default. One test overrides this.
  isLeft: () => false,
})
/**
 * Uses the same message for each status, so a test can tell whether the service's text or a
 * general one was shown.
 */
const reply = (status: string, data: Id | null = null) =>
  vi.fn(async () => ({ status, message: '别人改过了', data }))

const approval = 'ask: 确认审核通过已选内容'
const allHandled = 'ask: 所选内容已被其他管理员处理'
const all = ['1', '2', '3']
const someHandled = 'ask: 其中有 1 条内容已处理，继续审批未处理的内容吗？'

test.each([
  {
    name: 'none was handled',
    open: ['1', '2', '3'],
    asked: approval,
    sent: ['1', '2', '3'],
    handled: all,
  },
  { name: 'one was handled', open: ['3', '1'], asked: someHandled, sent: ['1', '3'], handled: all },
  {
    name: 'one was handled, the moderator stops there',
    open: ['1', '3'],
    asked: someHandled,
    agrees: false,
    handled: ['2'],
  },
  { name: 'all were handled', open: [], asked: allHandled, handled: all },
  { name: 'the moderator cancels', open: ['1', '2', '3'], asked: approval, agrees: false },
])('only items that nobody has handled yet are approved: $name', async (one) => {
  const send = reply('0', '77')
  const check = vi.fn(async () => ({ status: '0', data: one.open }))
  const run = approving(send, '通过主题数', check)
  const handled = await run(select(['1', '2', '3'], '4', one.agrees))
  expect(check).toHaveBeenCalledWith({ ids: ['1', '2', '3'], status: '4' })
  // In the second case the check returns "3" before "1", yet "1" is sent first: the order of the
  // selection counts, not that of the answer.
  expect(send.mock.calls).toEqual(one.sent ? [[{ userViewStatus: '4', auditIds: one.sent }]] : [])
  expect(shown).toEqual([one.asked, ...(one.sent ? ['task 77: 通过主题数'] : [])])
  expect(handled).toEqual(one.handled)
})

test('nothing is approved if the moderator leaves the tab during the status check', async () => {
  const send = reply('0')
  const run = approving(send, '', async () => ({ status: '0', data: ['1'] }))
  // The check reports an open item, but the result is undefined and no question appears.
  expect(await run({ ...select(['1']), isLeft: () => true })).toBeUndefined()
  expect(shown).toEqual([])
  expect(send).not.toHaveBeenCalled()
})

test.each([
  { status: '0', approved: '操作成功', deleted: '操作成功', handled: ['1'] },
  { status: '55613', approved: '别人改过了', deleted: '别人改过了', handled: [] },
  { status: '55603', approved: '别人改过了', deleted: '别人改过了' },
  { status: '55604', approved: '操作失败', deleted: '别人改过了' },
  {
    status: '55604',
    tab: '2' as const,
    approved: '别人改过了',
    deleted: '别人改过了',
    handled: [],
  },
  { status: '500', approved: '操作失败', deleted: '别人改过了' },
])(
  'status $status in tab $tab shows "$approved" after approving, "$deleted" after deleting',
  async ({ status, tab, approved, deleted, handled }) => {
    expect(await approving(reply(status), '')(select(['1'], tab))).toEqual(handled)
    expect(shown).toEqual([approval, approved])
    shown.length = 0
    expect(await deleting(reply(status), 'admin.sureRejectImage', '')(select(['1'], tab))).toEqual(
      handled,
    )
    // The confirmation of a deletion goes through the mocked dialog, which records nothing, so
    // only the outcome is listed.
    expect(shown).toEqual([deleted])
  },
)

test('an approval without a response is not reported as handled by others', async () => {
  // Answers of the status check, used up from the front. Null stands for a failed check.
  const open: (Id[] | null)[] = []
  // `status` must be read before `shift` removes the answer it depends on.
  const check = async () => ({ status: open[0] ? '0' : '', data: open.shift() ?? [] })
  const run = approving(reply(''), '', check)

  // Open before the approval and no longer open after it: the approval arrived although its
  // response got lost, so it counts as a success.
  open.push(['1'], [])
  expect(await run(select(['1']))).toEqual(['1'])
  expect(shown).toEqual([approval, '操作成功'])

  // The status check after the approval fails as well, because the network is still down.
  shown.length = 0
  open.push(['2'], null)
  expect(await run(select(['2']))).toBeUndefined()
  // The item is now closed, probably by the moderator's own approval, so "已处理" appears instead of
  // the question about other administrators.
  open.push([])
  expect(await run(select(['2']))).toEqual(['2'])
  expect(shown).toEqual([approval, '操作失败', '已处理'])
})
