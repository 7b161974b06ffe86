/*
 * Checks how `lookUpComment` tells a deleted comment or reply from one whose state is unknown.
 * Requests are replaced by fixed answers, so the cases differ just in the reply id and the answer.
 */
import { expect, test, vi } from 'vitest'
import * as requests from '../requests'
import { lookUpComment } from './lookUps'

/**
 * Contains the pinned reply `70` in each case. Reply `71` is missing, so `allowUp` decides: false
 * means deleted (status 2), true leaves the result undefined.
 */
const page = (list: object[], allowUp = false) => ({
  status: '0',
  data: {
    status: 1,
    commentReplyList: { top: [{ commentReplyId: '70', isTop: 1 }], list, allowUp },
  },
})

test.each([
  { name: 'a comment', replyId: undefined, answer: page([]), found: { status: 1 } },
  { name: 'a pinned reply', replyId: '70', answer: page([]), found: { isTop: 1 } },
  { name: 'a deleted reply', replyId: '71', answer: page([]), found: { status: 2 } },
  { name: 'a reply on a later page', replyId: '71', answer: page([], true), found: undefined },
  { name: 'a deleted comment', replyId: '71', answer: { status: '69006' }, found: { status: 2 } },
  { name: 'a comment while offline', replyId: '71', answer: { status: '' }, found: undefined },
])('looking up $name returns $found', async ({ replyId, answer, found }) => {
  vi.spyOn(requests, 'postRequest').mockResolvedValue(answer)
  const { data } = await lookUpComment('7', replyId)
  if (found) expect(data).toMatchObject(found)
  else expect(data).toBeUndefined()
})
