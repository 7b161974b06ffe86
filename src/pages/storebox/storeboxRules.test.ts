/*
 * Checks the cursor for the next page of a collection and the fields added to its posts.
 */
import { expect, test } from 'vitest'
import type { PostCardItem } from '../../core/records'
import { prepareStoreboxItem, storeboxPostsRequest } from './storeboxRules'

// In the second case 'soon' isn't a number and becomes 0, while the numeric string becomes the
// number 1700000000000. The post id is passed on unconverted, as the string '7'.
test.each([
  { last: null, cursor: { lastReplyTime: 0, lastPostTime: 0, lastPostId: 0 } },
  {
    last: { postId: '7', creationDate: '1700000000000', lastCommentDate: 'soon' },
    cursor: { lastReplyTime: 0, lastPostTime: 1700000000000, lastPostId: '7' },
  },
])('the request for the posts after $last contains $cursor', ({ last, cursor }) => {
  const request = storeboxPostsRequest('7001', 'LAST_POST', last as PostCardItem | null)
  expect(request).toEqual({ boxId: '7001', ...cursor, size: 10, orderBy: 'LAST_POST' })
})

test('posts in a collection get fields for author and type, and lose the mark "STORAGE"', () => {
  // Empty objects are truthy, so this post counts as both an activity and a video. The video is
  // spread later and decides postType.
  const post = {
    postId: '7',
    author: { maskName: '云边', maskAvatarUrl: 'a.png', maskType: 'REALNAME' },
    video: {},
    activity: {},
    flags: [{ code: 'STORAGE' }, { code: 'HOT' }],
  } as unknown as PostCardItem
  expect(prepareStoreboxItem(post)).toMatchObject({
    nickName: '云边',
    avatarUrl: 'a.png',
    isRealName: true,
    postType: 'video',
    hasView: false,
    flags: [{ code: 'HOT' }],
  })
})
