/*
 * Checks the rules behind the admin pages: requests for further pages, display of texts, grouping
 * by day, order of headlines and handling of reports. The tests call plain functions with small
 * literal inputs, so they need neither mounted components nor a service.
 */
import { expect, test } from 'vitest'
import type { DeleteReason, ImageAudit } from '../../core/records'
import { findPlace, keepInGroup } from './headlines/order'
import { passagesOf, reduceMatchedWords } from './queues/auditTexts'
import { groupByDay } from './queues/days'
import { imagePage, kindPage, numberedPage, pageAfterItem, reportPage } from './queues/places'
import { plainContent } from './queues/reportTexts'
import { buildReportHandling, canSubmit, noHandling, toggleReason } from './reports/handling'

/**
 * The items carry both kinds of id, so they can stand for images and posts: `images(2)` has the
 * audit ids a0 and a1 and the ids p0 and p1. `never[]` fits whatever item type a function expects.
 */
const images = (count: number) =>
  Array.from({ length: count }, (_, i) => ({ auditId: `a${i}`, id: `p${i}` })) as never[]
/**
 * By default the page is short: 2 items, where a full one has 20.
 */
const last = (count = 2) => ({ list: images(count), lastTime: 9, id: '5', isEndPage: false })
const first = { sectionId: '3', page: 1 }
const second = { ...first, page: 2, last: last() }
const numbered = { pageSize: 20, sectionId: '3' }
const pageParam = { lastTime: 9, id: '5' }

// The queues differ in what marks the position of the next page. Attachments send the id of the
// previous page, "5", but posts send that of its last item, "p1". Images send the last audit id
// only after a full page: "a19" after 20 items, an empty one after 2.
test.each([
  ['attachments', numberedPage(first), { ...numbered, currentPage: 1 }],
  [
    'attachments',
    numberedPage(second),
    { ...numbered, currentPage: 2, lastTime: 9, id: '5', pageParam },
  ],
  [
    'posts',
    pageAfterItem(second as never),
    { ...numbered, currentPage: 2, lastTime: 9, id: 'p1', pageParam },
  ],
  ['comments', kindPage('wait', first), { ...numbered, dataType: 'wait', lastTime: '' }],
  ['comments', kindPage('wait', second), { ...numbered, dataType: 'wait', lastTime: 9, id: '5' }],
  [
    'images after a short page',
    imagePage(4, second),
    { ...numbered, status: 4, lastCreationDate: 9, lastProcessedTime: '', lastAuditId: '' },
  ],
  [
    'images after a full page',
    imagePage(4, { ...second, last: last(20) }),
    { ...numbered, status: 4, lastCreationDate: 9, lastProcessedTime: '', lastAuditId: 'a19' },
  ],
  [
    'reports',
    reportPage(1, second),
    {
      denounceStatus: 1,
      currentPage: 2,
      pageParam: { ...pageParam, pageSize: 20 },
      type: 'all',
      sectionId: '3',
      startTime: 0,
      endTime: 0,
    },
  ],
])('the request for a page of %s is right', (_, sent, expected) => expect(sent).toEqual(expected))

test('a word with two labels is shown once, as political if one label says so', () => {
  const found = [
    { word: '甲', label: 'ad' },
    { word: '甲', label: 'POLITICS' },
    { word: '乙', label: 'ad' },
    { word: '乙', label: 'contact' },
  ]
  // The political label wins although it comes second. Without one the first label stays: "ad" for
  // the second word. The words keep the order in which they were found.
  expect(reduceMatchedWords(found)).toEqual([found[1], found[2]])
})

// In the second case the matched words are also tag names: neither the tags of the content nor the
// inserted `span` may be highlighted. In the third, the passage in `contentKey` replaces the whole
// content.
test.each([
  { name: 'its whole text', item: { content: '<p>好</p>' }, shown: ['<p>好</p>'] },
  {
    name: 'highlighted words and intact HTML tags',
    item: { content: '<p>span p</p>', matchedWords: ['p', 'span'] },
    shown: [expect.stringContaining('<p><span class="audit-word">')],
  },
  {
    name: 'only the passages around matched words',
    item: {
      content: '很长',
      contentKey: [{ word: '加微信' }],
      matchedWordsDetail: [{ word: '微信', label: 'ad' }],
    },
    shown: ['加<span class="qz-matched-words">微信</span>'],
  },
])('the card of a comment shows $name', ({ item, shown }) => {
  expect(passagesOf(item)).toEqual(shown)
})

test('reported content is shown as plain text', () => {
  // Covers an entity, an entity that is escaped twice, an image with a style and an emoji. The
  // image becomes a label, and the emoji leaves nothing behind.
  const markup = '<p>1 &lt; 2 &amp;lt; [img::::7:::| style="width:1px;"::]</p>[emoji:ok]'
  expect(plainContent(markup)).toBe('1 < 2 &lt; [图像]')
})

test('reported content with many unclosed markers does not freeze the page', () => {
  // About 4.3 million characters, in which no marker is ever closed. A pattern that searches to
  // the end of the text from each opening marker would need quadratic time.
  const hostile = '[img::::[::::video::[emoji:[at::::maskName='.repeat(100_000)
  const start = performance.now()
  // Unclosed markers are ordinary text and must come out unchanged.
  expect(plainContent(hostile)).toBe(hostile)
  expect(performance.now() - start).toBeLessThan(2000)
})

test('only consecutive images of the same day are grouped', () => {
  // Months count from 0, so 4 is May. `time` is in seconds but `processedTime` in milliseconds,
  // and the grouping must handle both. Noon in local time keeps the dates clear of midnight.
  const at = (id: string, day: number, decided = 1) => {
    const time = new Date(2026, 4, day, 12).getTime()
    const processedTime = new Date(2026, 4, decided, 12).getTime()
    const item = { time: time / 1000, processedTime } as ImageAudit
    return { id, checked: false, item }
  }
  const entries = [at('a', 2), at('b', 2), at('c', 3), at('d', 2, 4)]
  const read = (isDecided: boolean) =>
    groupByDay(entries, isDecided).map(
      ({ day, listSource }) => `${day} ${listSource.map(({ id }) => id).join('')}`,
    )
  // "d" is from the same day as "a" and "b", but "c" lies between them, so that day appears twice.
  expect(read(false)).toEqual(['2026-05-02 ab', '2026-05-03 c', '2026-05-02 d'])
  // Decided images are grouped by the day of the decision: the first three on May 1, the last on
  // May 4.
  expect(read(true)).toEqual(['2026-05-01 abc', '2026-05-04 d'])
})

test.each([
  { name: 'stays if it barely covers the next', top: 139, direction: 'down' as const, place: 1 },
  { name: 'passes an entry that it covers well', top: 141, direction: 'down' as const, place: 2 },
  { name: 'moves to the end below all others', top: 900, direction: 'down' as const, place: 3 },
  { name: 'moves up past one that it covers well', top: 59, direction: 'up' as const, place: 0 },
  { name: 'stays if it barely covers the previous', top: 61, direction: 'up' as const, place: 1 },
])('a dragged headline $name', ({ top, direction, place }) => {
  // The other rows cover 0 to 100, 200 to 300 and 300 to 400. The gap at 100 is place 1, where the
  // dragged row belongs if it passes nobody.
  const rows = [0, 200, 300].map((at) => ({ top: at, bottom: at + 100 }))
  // At top 139 the row covers 39 pixels of the next one and stays; at 141 it covers 41 and passes.
  // Upwards it is the same: 61 leaves 39 covered, 59 leaves 41.
  expect(findPlace(rows, { top, bottom: top + 100 }, direction)).toBe(place)
})

test.each([
  { isTop: '1' as const, wanted: 3, place: 2 },
  { isTop: '1' as const, wanted: 0, place: 0 },
  { isTop: '0' as const, wanted: 0, place: 2 },
  { isTop: '0' as const, wanted: 3, place: 3 },
])('pinned headlines stay on top: isTop $isTop moved to $wanted', ({ isTop, wanted, place }) => {
  // Two pinned headlines, then an ordinary one. Place 2 is the border: the last place for a pinned
  // headline and the first for an ordinary one.
  const others = (['1', '1', '0'] as const).map((top) => ({ isTop: top }))
  expect(keepInGroup(others, { isTop }, wanted)).toBe(place)
})

test('selecting a reason sets its message and scores, deselecting it resets them', () => {
  const reason = { id: '3', message: '请注意', friendlyScore: 5, negativeScore: 10 }
  const handling = noHandling('谢谢')
  // A new handling deletes the content, and a deletion needs a reason.
  expect(canSubmit(handling)).toBe(false)
  toggleReason(handling, reason as DeleteReason)
  // Choosing the reason also switches on the message to the author, though `reason` has no such
  // field.
  const full = {
    idList: ['1'],
    messageContent: '谢谢',
    isDelContent: 1,
    isSendMessage: 1,
    deleteMessage: '请注意',
    friendlyScore: 5,
    negativeScore: 10,
    reasonIdList: ['3'],
    subFriendlyScore: 1,
    memo: '',
    isDeleteDoEstop: 0,
  }
  expect(buildReportHandling(['1'], handling)).toEqual(full)
  handling.isDeleted = false
  // Keeping the content changes just this flag: the reason, message and scores are still sent.
  expect(buildReportHandling(['1'], handling)).toEqual({ ...full, isDelContent: 0 })

  toggleReason(handling, reason as DeleteReason)
  // Possible without a reason because `isDeleted` is still false.
  expect(canSubmit(handling)).toBe(true)
  expect(buildReportHandling(['1'], handling)).toMatchObject({
    reasonIdList: [],
    isSendMessage: 0,
    deleteMessage: '',
    friendlyScore: 0,
    negativeScore: 0,
  })
})
