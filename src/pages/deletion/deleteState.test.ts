/*
 * Follows the shared `deleteState` through several openings of the page, with mocked answers for
 * the reasons. The steps build on each other, so their order matters.
 */
import { expect, test, vi } from 'vitest'
import * as requests from '../../core/requests'
import { buildDeleteRequest, deleteState, initDeletePage, selectDeleteReason } from './deleteState'

vi.mock('../../core/requests', () => ({ getRequest: vi.fn() }))

test('reasons are asked for until they have come, and bring what usually goes with them', async () => {
  const reason = { id: '3', content: '广告', message: '请勿发广告', friendlyScore: 3 }
  const send = vi.mocked(requests.getRequest)
  // This answer has no "success" message, so only the moderator's own reason stays in the list and
  // the next opening asks again.
  send.mockResolvedValueOnce({ status: '500' } as never)
  send.mockResolvedValueOnce({
    status: '0',
    message: 'success',
    data: { deleteReasonList: [reason], isOpenAutoEstop: 0 },
  } as never)

  await initDeletePage({ commentId: '1' })
  selectDeleteReason({ id: 'other' })
  deleteState.memo = '旧的理由'
  // The own reason has no id that the services know, so the list is empty and `memo` carries the
  // text.
  expect(buildDeleteRequest(deleteState)).toMatchObject({ reasonIdList: [], memo: '旧的理由' })

  await initDeletePage({ replyId: '2', deleteContentType: 'commonDeleteType' })
  await initDeletePage({ replyId: '2', deleteContentType: 'commonDeleteType' })
  // The third opening finds two reasons in the list and sends nothing.
  expect(send).toHaveBeenCalledTimes(2)
  expect(deleteState.reasonList.map(({ id }) => id)).toEqual(['3', 'other'])
  expect(deleteState).toMatchObject({ commentId: '', replyId: '2', memo: '' })

  selectDeleteReason(reason)
  expect(buildDeleteRequest(deleteState)).toMatchObject({
    reasonIdList: ['3'],
    subFriendlyScore: 1,
    isSendMessage: 1,
    deleteMessage: '请勿发广告',
  })
})
