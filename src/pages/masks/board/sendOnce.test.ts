import { afterEach, expect, test, vi } from 'vitest'
import type { MessageBoardEntry } from '../../../core/records'
import { maskSpaceApi } from '../api'
import { sendOnce } from './sendOnce'

afterEach(() => vi.restoreAllMocks())

const lost = { status: '' }
const taken = { status: '0', data: null }

/** A board that takes every text; some of its answers get lost. */
function openBoard() {
  const list: MessageBoardEntry[] = []
  const look = vi.spyOn(maskSpaceApi, 'getSpaceMessageboardsList').mockImplementation(async () => ({
    status: '0',
    data: { list, emojiData: [], totalCount: list.length },
  }))
  const write = (content: string, answer: { status: string }) =>
    sendOnce({ target: null, maskSpaceId: '1', maskId: '2', content }, async () => {
      // What the editor sends as "&lt;" comes back as the sign itself.
      const text = content.replace(/&lt;/g, '<')
      list.unshift({ maskId: '2', content: text, createTime: Date.now() } as MessageBoardEntry)
      return answer
    })
  return { list, look, write }
}

test('a text whose answer got lost stands there once, and is no failure', async () => {
  const { list, look, write } = openBoard()
  expect(await write('a &lt;b>', lost)).toMatchObject({ status: '0' })
  look.mockResolvedValueOnce({ status: '500' })
  expect(await write('b', lost)).toMatchObject({ status: '' })
  expect(await write('b', taken)).toMatchObject({ status: '0' })
  expect(list).toHaveLength(2)
})

test('who writes the same again gets it written again', async () => {
  const { list, write } = openBoard()
  await write('+1', taken)
  await write('+1', taken)
  expect(list).toHaveLength(2)
  // Never arrived: the two that stand there are not this one.
  await sendOnce({ target: null, maskSpaceId: '1', maskId: '2', content: '+1' }, async () => lost)
  await write('+1', taken)
  expect(list).toHaveLength(3)
})
