/*
 * Checks which ids prefetchPosts requests and which previews it keeps, with queued answers in
 * place of the API.
 */
import { expect, test, vi } from 'vitest'
import { getPrefetchedPost, prefetchPosts } from './postPreview'

const getPreList = vi.fn()
// vi.mock is hoisted above the imports, so the wrapper looks up getPreList at the time of the
// call.
vi.mock('../api/commonApi', () => ({
  commonApi: { getPreList: (ids: string[]) => getPreList(ids) },
}))
const answer = (...data: object[]) => getPreList.mockResolvedValueOnce({ status: '0', data })

test('previews are requested without the ids of special subjects, even if no id is left', async () => {
  answer()
  await prefetchPosts([{ postId: '1', topicType: 'special' }])
  expect(getPreList.mock.lastCall).toEqual([[]])
})

test('only the latest hundred previews are kept, and none above one megabyte', async () => {
  for (let i = 0; i < 100; i++) {
    answer({ uuid: `p${i}` })
    await prefetchPosts([])
  }
  // Storing p0 again makes it the newest record, so p100 later pushes out p1 instead.
  answer({ uuid: 'p0', title: 'again' })
  await prefetchPosts([])
  // Each character has three bytes: the text is short enough, but its bytes are too many.
  answer({ uuid: 'long', title: '长'.repeat(349526) }, { uuid: 'p100' })
  await prefetchPosts([])
  // The title of long alone has 349526 × 3 = 1048578 bytes, two more than the limit.
  const kept = ['p0', 'p1', 'p2', 'p100', 'long'].filter((id) => getPrefetchedPost(id))
  expect(kept).toEqual(['p0', 'p2', 'p100'])
})
