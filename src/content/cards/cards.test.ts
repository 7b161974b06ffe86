/*
 * Tests how a post's data becomes a card: which components it shows, how its title turns into
 * HTML, and how text before a marked word is measured and cut.
 */
import { expect, test } from 'vitest'
import { appInfo } from '../../core/state/app'
import ActivityStickerCard from './ActivityStickerCard.vue'
import type { CardItem } from './cardItem'
import { findMediaComponent, findStickerComponent } from './cardKinds'
import { cardTitle, cutBeforeMark, lengthBeforeMark } from './cardTexts'
import MultiImageCard from './MultiImageCard.vue'
import SingleImageCard from './SingleImageCard.vue'
import VideoCard from './VideoCard.vue'
import VoteStickerCard from './VoteStickerCard.vue'

const video = { imgUrl: '/a.png', totalTime: '3:05' }
const activity = { numEntry: 1, fullEntry: 0, endTime: 0 }

/**
 * A kind without `sticker` or `medium` expects `undefined`, which the finders return when nothing
 * fits. The last item has the activity template but no `activity`, so it gets neither, and its
 * `imageType` of 1 is ignored as well.
 */
const cards: { name: string; item: CardItem; sticker?: unknown; medium?: unknown }[] = [
  { name: 'text', item: { imageType: 0 } },
  { name: 'one picture', item: { imageType: 1 }, medium: SingleImageCard },
  { name: 'pictures', item: { imageType: 2 }, sticker: MultiImageCard },
  { name: 'video with a picture', item: { imageType: 1, video }, medium: VideoCard },
  { name: 'vote', item: { templateType: 10, imageType: 2 }, sticker: VoteStickerCard },
  {
    name: 'vote with a video, with `templateId` instead of `templateType`',
    item: { templateId: '10', video },
    sticker: VoteStickerCard,
    medium: VideoCard,
  },
  { name: 'activity', item: { activity, imageType: 2 }, sticker: ActivityStickerCard },
  { name: 'activity without details', item: { templateType: 12, imageType: 1 } },
]
test.each(cards)('a card of kind $name shows its components', ({ item, sticker, medium }) => {
  expect([findStickerComponent(item), findMediaComponent(item)]).toEqual([sticker, medium])
})

test('titles escape HTML, highlight topics and mark ended posts', () => {
  // Combines markup, a topic and the ended status in one title, so that each way through
  // `cardTitle` shows what it leaves out: subject lists don't highlight the topic, and
  // subscription messages return the title unchanged, even without the ended mark.
  const item = { title: '<b>a</b> #雨天#', expireStatus: 2 }
  const address = `${appInfo.baseUrl}/qzapi/user/v1/topics/redirect?name=${encodeURIComponent('雨天')}`
  expect(cardTitle(item)).toMatch(/^\[已结束\]&lt;b&gt;a&lt;\/b&gt; <span class="subject"/)
  expect(cardTitle(item)).toContain(`id="${address}"`)
  expect(cardTitle(item, { isSubject: true })).toBe('[已结束]&lt;b&gt;a&lt;/b&gt; #雨天#')
  expect(cardTitle(item, { isSubscribedMessage: true })).toBe(item.title)
})

// Characters are counted as shown: `&amp;` is one, and so is the emoji, although it takes two
// UTF-16 units. In the second case "ab" uses up 2 of 3, the emoji the third, and the emptied `<i>`
// stays. A count of 9 stops at the mark.
test.each([
  { html: 'ab&amp;cd<font>x</font>y', count: 3, cut: '...cd<font>x</font>y' },
  { html: '<i>ab</i>😀c<font>x</font>', count: 3, cut: '...<i></i>c<font>x</font>' },
  { html: 'ab<font>x</font>y', count: 9, cut: '...<font>x</font>y' },
])('removes $count characters before the marked word of $html', ({ html, count, cut }) => {
  expect(cutBeforeMark(html, count)).toBe(cut)
})

test('the length before a marked word counts text only', () => {
  // The three characters are "a", "<" and "b".
  expect(lengthBeforeMark('<i>a</i>&lt;b<font>x</font>')).toBe(3)
})
