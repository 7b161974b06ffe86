/*
 * Checks how `usePostFeed` pages through posts and how `recordFailure` maps a status to an error.
 * The paging tests pass in a fake `load` that builds its page from the `last` post it is given, so
 * they also cover what one page hands on to the next.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { PostCardItem } from '../../core/records'
import { networkAvailable } from '../../core/state/network'
import { recordFailure } from './recordFailure'
import { usePostFeed } from './usePostFeed'

// `usePostFeed` prefetches the posts of a successful page. The mock keeps that out of these tests.
vi.mock('../../core/post/postPreview', () => ({ prefetchPosts: vi.fn() }))
// The flag is shared by the whole module, and one case below sets it to false.
afterEach(() => {
  networkAvailable.value = true
})

// Cast: paging reads no other fields.
const posts = (from: number, count: number) =>
  Array.from({ length: count }, (_, i) => ({ postId: String(from + i) }) as PostCardItem)

test.each([
  { name: 'a short first page', sizes: [19], shortPageEnds: false, loads: 1 },
  { name: 'an empty later page', sizes: [20, 19, 0], shortPageEnds: false, loads: 3 },
  { name: 'any short page (shortPageEnds)', sizes: [20, 19, 0], shortPageEnds: true, loads: 2 },
])('the list ends after $name', async ({ sizes, shortPageEnds, loads }) => {
  const load = vi.fn(async (last: PostCardItem | null) => {
    // Ids continue after the last post: with sizes 20, 19 and 0, the pages start at 0, 20 and 39.
    const from = last ? Number(last.postId) + 1 : 0
    return { status: '0', data: posts(from, sizes[load.mock.calls.length - 1] ?? 0) }
  })
  const list = usePostFeed({ size: 20, shortPageEnds, load })
  await list.restart()
  // More calls than there are pages, so a list that loads again after its end fails the count
  // below.
  for (let i = 0; i < 5; i++) await list.loadMore()
  expect(load).toHaveBeenCalledTimes(loads)
  expect(list.state.value).toBe('end')
})

test('pinned posts are shown first, and only once', async () => {
  // The first page holds 90, 1 and 2, which is the full size of 3, so paging goes on. The second
  // brings 90 again with 3, and 90 is dropped.
  const load = async (last: PostCardItem | null) => ({
    status: '0',
    data: { topList: posts(90, 1), list: last ? posts(3, 1) : posts(1, 2) },
  })
  const list = usePostFeed({ size: 3, load })
  await list.restart()
  await list.loadMore()
  expect(list.items.value.map(({ postId }) => postId)).toEqual(['90', '1', '2', '3'])
})

const notFound = { status: '55004', cn: '话题不存在', en: 'The hashtag is not exist.' }
test.each([
  { status: '6604029', trouble: { permission: 'netWorkError' } },
  { status: '', online: false, trouble: { permission: 'netWorkError' } },
  { status: '55000', trouble: { permission: 'needlogin' } },
  { status: '55004', trouble: { permission: 'nopermission', message: '话题不存在' } },
  { status: '47000', trouble: { permission: 'nopermission', message: '没有权限，去看看别的吧' } },
  { status: '0', trouble: undefined },
])('the status $status leads to the error $trouble', ({ status, online = true, trouble }) => {
  // An empty status matches no known error. In that case the network flag alone leads to the
  // error.
  networkAvailable.value = online
  expect(recordFailure(status, notFound)).toEqual(trouble)
})
