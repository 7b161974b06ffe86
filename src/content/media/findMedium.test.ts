/*
 * Checks in which record `findMedium` finds a picture, given the ids of a comment and a reply. The
 * tests fill the shared post state that `findMedium` reads.
 */
import { beforeEach, expect, test } from 'vitest'
import { commentListState, floorComment, topic } from '../../core/post'
import type { CommentRecord, Post, ReplyRecord } from '../../core/records'
import { findMedium } from './findMedium'

/**
 * The `url` names the owner. Picture 1 exists in the post, the comment and the reply under the
 * same id, so the url shows which of them was searched first.
 */
const picture = (id: string, url: string) => ({ id, url, width: 1, height: 1, status: 1 as const })
// The casts allow records that have only the fields read by `findMedium`.
const reply = {
  commentId: '7',
  commentReplyId: '71',
  images: [picture('1', 'of the reply')],
} as ReplyRecord
/**
 * Picture 2 is listed here but not in the reply, which makes the search go on to the parent
 * comment.
 */
const comment = {
  commentId: '7',
  images: [picture('1', 'of the comment'), picture('2', 'of the comment')],
  commentReplyList: { list: [reply] },
} as CommentRecord

// Set anew each time, because the last test opens a comment in `floorComment`, which would hide
// the one in the list.
beforeEach(() => {
  topic.value = { uuid: '5', images: [picture('1', 'of the post')] } as Post
  commentListState.commentList = [comment]
  floorComment.value = null
})

test.each([
  { name: 'a post', id: '1', commentId: '', replyId: '', url: 'of the post' },
  { name: 'a comment', id: '1', commentId: '7', replyId: '', url: 'of the comment' },
  { name: 'a reply', id: '1', commentId: '7', replyId: '71', url: 'of the reply' },
  {
    name: 'a reply whose comment lists the picture',
    id: '2',
    commentId: '7',
    replyId: '71',
    url: 'of the comment',
  },
  { name: 'an unknown id', id: '3', commentId: '7', replyId: '71', url: undefined },
])('the picture found for $name: $url', ({ id, commentId, replyId, url }) => {
  expect(findMedium('images', id, commentId, replyId).found.value?.medium.url).toBe(url)
})

test('a comment open on a page of its own has priority over the same comment in the list', () => {
  // The copy keeps `commentId` 7, so both comments match and the order of the search decides.
  floorComment.value = { ...comment, images: [picture('1', 'of the floor')] }
  expect(findMedium('images', '1', '7', '').found.value?.medium.url).toBe('of the floor')
})
