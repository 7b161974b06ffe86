/*
 * Tests the functions that prepare parts of a post for display: subtitle, remaining days, form
 * fields, related link and carousel heights. They are called directly with small made-up records,
 * without mounting a component.
 */
import { expect, test } from 'vitest'
import type { PostField, PostImage } from '../../core/records'
import { shownFormFields } from './fields/formFields'
import { layOutSlides } from './fields/slides'
import { readRelatedLink } from './footer/relatedLink'
import { remainingDays } from './header/remainingDays'
import { shownSubtitle } from './header/subtitle'

const field = (fieldType: string, fieldValue: string) =>
  ({ fieldId: '1', fieldType, fieldName: 'N', fieldValue }) as PostField

test.each([
  ['  words ', '—— words'],
  ['- words', '- words'],
  ['—— words', '—— words'],
  ['— words', '—— — words'],
  ['   ', ''],
])('the subtitle "%s" is shown as "%s"', (subtitle, shown) => {
  expect(shownSubtitle({ subtitle })).toBe(shown)
})

// A bare date still counts during its own day, with '0天' at 10:00, while an end at 09:00 that day
// has passed and gives '0' without the unit.
test.each([
  ['2026-05-01', '2026/04/29 12:00', '2天'],
  ['2026-05-01', '2026/05/01 10:00', '0天'],
  ['2026-05-01 09:00', '2026/05/01 10:00', '0'],
  ['someday', '2026/05/01 10:00', ''],
])('an ad that expires on %s has, at %s, "%s" left', (end, now, left) => {
  const fields = [field('CONTENT', ''), field('VALIDITY_PERIOD_CUSTOMIZED', end)]
  expect(remainingDays(fields, new Date(now).getTime())).toBe(left)
})

test.each([
  ['{"cityName":"深圳","cityDetailAddress":"湖畔"}', '深圳, 湖畔'],
  ['{"cityName":"深圳"}', '深圳'],
  ['深圳', '深圳'],
])('the city %s is shown as "%s"', (value, shown) => {
  // The filled CONTENT field and the empty TEXT field must not produce rows, so only the city is
  // left.
  const rows = shownFormFields([field('CONTENT', 'x'), field('CITY', value), field('TEXT', '')])
  expect(rows.map((row) => row.value)).toEqual([shown])
})

// An expected `url` of undefined stands for the given address unchanged, null for no link at all.
test.each([
  ['//people.qelvor.example/a', 'http://people.qelvor.example/a', true],
  ['https://QELVOR.example/a', 'https://QELVOR.example/a', true],
  ['https://elsewhere.example/?to=qelvor.example', undefined, false],
  ['https://notqelvor.example/', undefined, false],
  ['ftp://qelvor.example/a', null, false],
  ['javascript:alert("https://qelvor.example")', null, false],
  ['read this', null, false],
])("web links and the company's own sites are recognized: %s", (given, url, isOwn) => {
  expect(readRelatedLink(given)).toEqual(url === null ? null : { url: url ?? given, isOwn })
})

test('no image in a carousel is higher than the first one', () => {
  const images = ['1', '2', '3', '4'].map((id) => ({ id, url: id }) as unknown as PostImage)
  const marker = (id: string, width: number, height: number) =>
    `[img::::${id}:::| style="width:${width}px;height:${height}px;"::]`
  const heights = (...markers: string[]) =>
    layOutSlides(markers.join('[x]'), images, 400).map((slide) => slide.showHeight)

  // At a width of 400 the first image is 600 × 400 / 800 = 300 high. The second would be 600 and
  // is held at 300; the third keeps its 200.
  expect(heights(marker('1', 800, 600), marker('2', 400, 600), marker('3', 400, 200))).toEqual([
    300, 300, 200,
  ])
  // No image has the id 9, so its marker gives no slide. The first image would be 900 high but is
  // held at 480, which then limits the next one too.
  expect(heights(marker('1', 400, 900), marker('9', 1, 1), marker('2', 400, 700))).toEqual([
    480, 480,
  ])
})
