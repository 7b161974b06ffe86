/*
 * Checks which request `toggleLike` sends for each kind of record and how it then changes that
 * record. The API methods are replaced by spies, so the tests decide when and with what a request
 * is answered.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { postApi } from '../../core/api/postApi'
import { topic } from '../../core/post'
import type { Post } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { likeApi } from './likeApi'
import { toggleLike } from './toggleLike'
import type { LikedRecord, LikeRequest } from './types'

const good: ResponseEnvelope<null> = { status: '0', message: 'success' }
// Puts the real API methods back, so that no spy affects the next test.
afterEach(() => vi.restoreAllMocks())

test.each<{ name: string; type: LikeRequest['type']; record: object; sent: unknown[] }>([
  { name: 'comment', type: 'comment', record: { commentId: '7' }, sent: ['commentLike', '7', 0] },
  {
    name: 'reply on its own page',
    type: 'comment',
    record: { commentId: '7', commentReplyId: '71', isLike: 1, likeCount: 3 },
    sent: ['replyLike', '71', 1],
  },
  {
    name: "reply in the moderators' list",
    type: 'childComment',
    record: { commentId: '71', isCommentReply: 1 },
    sent: ['replyLike', '71', 0],
  },
])('a like of a $name is sent with the id of what was liked', async ({ type, record, sent }) => {
  // Method name and arguments go into one flat list. A second request would make it longer and
  // fail the comparison.
  const calls: unknown[] = []
  for (const name of ['commentLike', 'replyLike'] as const) {
    vi.spyOn(likeApi, name).mockImplementation(async (...sentWith) => {
      calls.push(name, ...sentWith)
      return good
    })
  }
  await toggleLike({ type, comment: record as LikedRecord })
  expect(calls).toEqual(sent)
  // `sent[2]` is the state before the tap. The reply with `isLike` 1 and 3 likes ends at 0 and 2.
  // The records without these fields count as not liked with 0 likes, and end at 1 and 1.
  expect(record).toMatchObject(sent[2] ? { isLike: 0, likeCount: 2 } : { isLike: 1, likeCount: 1 })
})

test('two buttons of one post send one like, and a post reloaded meanwhile shows it', async () => {
  const post = { uuid: '1', isLike: 0, likeCount: 4 } as Post
  topic.value = post
  let answer = (_: ResponseEnvelope<null>) => {}
  const send = vi.spyOn(postApi, 'postLike').mockReturnValue(
    new Promise((resolve) => {
      // Keeps the resolver, so that the request stays open until the test calls `answer`.
      answer = resolve
    }),
  )
  const first = toggleLike({ type: 'topic', comment: post })
  // Returns at once without a request, because the key `topic 1` is still pending. Otherwise this
  // `await` would never end.
  await toggleLike({ type: 'topic', comment: post })
  // A copy with the same `uuid` stands for the reloaded post. The like must reach this object, not
  // the one passed in.
  topic.value = { ...post }
  answer(good)
  await first
  expect(send).toHaveBeenCalledOnce()
  expect(topic.value).toMatchObject({ isLike: 1, likeCount: 5 })
})
