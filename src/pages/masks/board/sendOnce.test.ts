/*
 * Tests `sendOnce` against a board that stores each posted text, even when the client is told that
 * no response came. The number of entries on that board shows whether a text was posted twice or
 * not at all. `sendOnce` keeps its memory between the tests, so they use different texts.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { MessageBoardEntry } from '../../../core/records'
import { maskSpaceApi } from '../api'
import { sendOnce } from './sendOnce'

afterEach(() => vi.restoreAllMocks())

const noResponse = { status: '' }
const accepted = { status: '0', data: null }

/** A board that publishes every text, whatever response the client gets. */
function mockBoard() {
  const list: MessageBoardEntry[] = []
  const loadEntries = vi
    .spyOn(maskSpaceApi, 'getSpaceMessageboardsList')
    .mockImplementation(async () => ({
      status: '0',
      data: { list, emojiData: [], totalCount: list.length },
    }))
  const write = (content: string, answer: { status: string }) =>
    sendOnce({ target: null, maskSpaceId: '1', maskId: '2', content }, async () => {
      // The editor sends "<" as "&lt;". The service returns it as "<".
      const text = content.replace(/&lt;/g, '<')
      list.unshift({ maskId: '2', content: text, createTime: Date.now() } as MessageBoardEntry)
      return answer
    })
  return { list, loadEntries, write }
}

test('a text whose request got no response is published once, and reported as sent', async () => {
  const { list, loadEntries, write } = mockBoard()
  expect(await write('a &lt;b>', noResponse)).toMatchObject({ status: '0' })
  // Only the search right after sending fails. It remains unknown whether "b" was published, so
  // the failure is reported.
  loadEntries.mockResolvedValueOnce({ status: '500' })
  expect(await write('b', noResponse)).toMatchObject({ status: '' })
  // The board loads again and has "b", so this call reports success without posting.
  expect(await write('b', accepted)).toMatchObject({ status: '0' })
  expect(list).toHaveLength(2)
})

test('users can publish the same text several times on purpose', async () => {
  const { list, write } = mockBoard()
  await write('+1', accepted)
  await write('+1', accepted)
  expect(list).toHaveLength(2)
  // This text never reaches the board. The two equal entries there are older.
  await sendOnce(
    { target: null, maskSpaceId: '1', maskId: '2', content: '+1' },
    async () => noResponse,
  )
  // The equal entries on the board don't outnumber those known from the first two calls, so the
  // text counts as missing and is posted.
  await write('+1', accepted)
  expect(list).toHaveLength(3)
})
