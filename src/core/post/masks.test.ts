/*
 * Checks, against a stubbed fetch, how loadPageMasks merges repeated responses and collects failed
 * ids for a retry.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { loadPageMasks, pageMaskMap } from './masks'

afterEach(() => void vi.useRealTimers())

test('reloading an author removes medals that are gone and keeps the other properties', async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  const medals = [{ id: '1', image: 'heart.png' }]
  // The second response omits maskName, which must survive, and sends null for medals, which must
  // replace the old list.
  const responses = [[{ maskId: '7', maskName: 'a', medals }], [{ maskId: '7', medals: null }]]
  vi.stubGlobal('fetch', async () =>
    Response.json({ status: '0', message: 'success', data: responses.shift() }),
  )
  await loadPageMasks('7')
  await loadPageMasks('7')
  expect(pageMaskMap.value.get('7')).toEqual({ maskId: '7', maskName: 'a', medals: null })
})

test('two requests that failed one after the other are both retried', async () => {
  vi.useFakeTimers()
  let failures = 2
  vi.stubGlobal('fetch', async (_url: string, { body }: { body: string }) => {
    // The requests for 8 and for 9 both fail; the third request, which is the retry, gets an
    // answer.
    if (failures-- > 0) return Response.json({ status: '500', message: '' })
    const data = JSON.parse(body).map((maskId: string) => ({ maskId }))
    return Response.json({ status: '0', message: 'success', data })
  })
  void loadPageMasks('8')
  void loadPageMasks('9')
  // Moves the fake clock far enough for the retry to run and its response to arrive.
  await vi.advanceTimersByTimeAsync(10_000)
  expect([...pageMaskMap.value.keys()]).toEqual(expect.arrayContaining(['8', '9']))
})
