/*
 * Checks `usePagedList` with responses that the test gives by hand, so that they can come late,
 * fail or overtake each other. `listByHand` records each request in `calls`, in the order of
 * sending, with the position it starts from. The tests then compare the items, the state and the
 * position of the next request.
 */
import { expect, test, vi } from 'vitest'
import type { ResponseEnvelope } from '../core/requests/types'
import { type Page, usePagedList } from './usePagedList'

type Answer = ResponseEnvelope<Page<string, number>>
const page = (items: string[], next: number | null): Answer => ({
  status: '0',
  data: { items, next },
})
const failed: Answer = { status: '500' }

/** A list whose requests are answered by the test, in any order. */
function listByHand() {
  const calls: { from: number | null; answer: (answer: Answer) => Promise<void> }[] = []
  const list = usePagedList<string, number>(
    (from) =>
      new Promise((resolve) => {
        const answer = async (value: Answer) => {
          resolve(value)
          // Lets the list's promise callbacks run, so that the test sees the state after the
          // response.
          await new Promise((done) => setTimeout(done))
        }
        calls.push({ from, answer })
      }),
  )
  return { list, calls }
}

test('loadMore appends one page after the other until the end', async () => {
  const { list, calls } = listByHand()
  void list.restart()
  await calls[0].answer(page(['a', 'b'], 2))
  void list.loadMore()
  // The first call is still pending, so this one must not send a request: only `null` and 2 are
  // recorded.
  void list.loadMore()
  expect(calls.map((call) => call.from)).toEqual([null, 2])
  await calls[1].answer(page(['c'], null))
  // The last page had `next: null`, so there is nothing left to request.
  void list.loadMore()
  expect(calls).toHaveLength(2)
  expect(list.items.value).toEqual(['a', 'b', 'c'])
  expect(list.state.value).toBe('end')
})

test('a refresh replaces a pending load, whichever response comes first', async () => {
  const { list, calls } = listByHand()
  void list.restart()
  await calls[0].answer(page(['old'], 1))
  void list.loadMore()
  void list.refresh()
  // The old items stay until the refresh has its response.
  expect(list.items.value).toEqual(['old'])
  // `calls[2]` is the refresh and `calls[1]` the load it replaced. The failure of the latter
  // arrives last and must not change the state.
  await calls[2].answer(page(['new'], 5))
  await calls[1].answer(failed)
  expect(list.items.value).toEqual(['new'])
  expect(list.state.value).toBe('more')
  void list.loadMore()
  expect(calls[3].from).toBe(5)
})

test('a failed load keeps the items and the position, and a restart never mixes two lists', async () => {
  const { list, calls } = listByHand()
  void list.restart()
  await calls[0].answer(page(['a'], 1))
  void list.loadMore()
  await calls[1].answer(failed)
  expect(list.state.value).toBe('failed')
  // After a failure, `loadMore` tries again from the same position.
  void list.loadMore()
  expect(calls[2].from).toBe(1)

  void list.refresh()
  await calls[3].answer(failed)
  expect(list.items.value).toEqual(['a'])
  // A failed refresh must not lose the position either.
  void list.loadMore()
  expect(calls[4].from).toBe(1)

  void list.restart(true)
  await calls[5].answer(failed)
  // After a restart the old position 1 no longer counts, even though the restart failed. Otherwise
  // `b` would be appended to the old list.
  void list.loadMore()
  expect(calls[6].from).toBe(null)
  await calls[6].answer(page(['b'], null))
  expect(list.items.value).toEqual(['b'])
})

test('after giveUp a late response is still used, unless a newer load has started', async () => {
  const { list, calls } = listByHand()
  void list.restart()
  list.giveUp()
  expect(list.state.value).toBe('failed')
  // `giveUp` only changes the state: the request stays valid until another load starts.
  await calls[0].answer(page(['late'], 1))
  expect([list.items.value, list.state.value]).toEqual([['late'], 'more'])
  void list.refresh()
  list.giveUp()
  void list.refresh()
  // `calls[1]` belongs to the refresh that was given up. A newer one is pending, so this response
  // is dropped and the state stays `loading`.
  await calls[1].answer(page(['old'], 9))
  expect([list.items.value, list.state.value]).toEqual([['late'], 'loading'])
})

test('an exception during a load counts as a failure', async () => {
  // Keeps the expected error out of the test output.
  const error = vi.spyOn(console, 'error').mockReturnValue()
  const list = usePagedList<string, number>(async () => {
    throw new TypeError('list is null')
  })
  // Awaited directly, so the test would also fail if the exception reached the caller.
  await list.restart()
  expect(list.state.value).toBe('failed')
  error.mockRestore()
})
