/*
 * Checks the width and height that emojiStyle derives from the kind of emoji, its place and the
 * size in its file name.
 */
import { expect, test } from 'vitest'
import { emojiStyle } from './emojiStyle'

// At a viewport of 375, a topic leaves 343 and a comment 311. The 600x300 picture shrinks to that
// width and half as much height, while 120x80 already fits.
test.each([
  { type: 'commentReply', emojiType: '1', url: 'a_600x300.png', size: 'width:16px;height:16px;' },
  { type: 'commentReplyPopup', emojiType: '1', url: '', size: 'width:18px;height:18px;' },
  { type: 'topic', emojiType: '2', url: 'a_600x300.png', size: 'width:343px;height:171.5px;' },
  { type: 'comment', emojiType: '2', url: 'a_600x300.png', size: 'width:311px;height:155.5px;' },
  { type: 'topic', emojiType: '2', url: 'a_120x80.png', size: 'width:120px;height:80px;' },
  { type: 'topic', emojiType: '2', url: 'a_b/c_120x80.png', size: 'width:24px;height:24px;' },
])('an emoji $url of type $emojiType in $type: $size', ({ size, ...emoji }) => {
  expect(emojiStyle(emoji, 375)).toContain(size)
})
