/*
 * Checks that reloading an entry of the message board also clears replies that no longer exist.
 */
import { expect, test, vi } from 'vitest'
import { useMaskSpace } from './useMaskSpace'

test('reloading an entry removes its last reply if that was deleted', async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  const entry = {
    commentId: '1',
    content: 'a',
    replyCount: 1,
    commentReplyList: [{ content: 'b' }],
  }
  // The null must be dropped before `reloadEntry` merges the data, otherwise it would replace the
  // empty list.
  vi.stubGlobal('fetch', async () =>
    Response.json({ status: '0', data: { ...entry, replyCount: 0, commentReplyList: null } }),
  )
  const { lists, reloadEntry } = useMaskSpace()
  lists.messageBoard.items.value = [entry as never]
  await reloadEntry('1')
  expect(lists.messageBoard.items.value).toEqual([
    { ...entry, replyCount: 0, commentReplyList: [] },
  ])
})
