/*
 * Checks how `text` looks up keys and fills in values, using the real catalogues. All their texts
 * are registered first; each case then switches the shared language to Chinese and to English.
 */
import { expect, test } from 'vitest'
import { addTexts, setLocale, type TextKey, text } from '.'
import * as cn from './cn'
import * as en from './en'

// Keys are variable in the calls below, so the texts are added here, under names such as
// `comment.replys`.
for (const [language, catalogues] of Object.entries({ cn, en })) {
  for (const [module, catalogue] of Object.entries(catalogues)) {
    for (const [key, found] of Object.entries(catalogue))
      addTexts(language as 'cn' | 'en', { [`${module}.${key}`]: found })
  }
}

// "$&" must appear literally, although a plain replacement string would turn it into the matched
// placeholder. The value 0 must not vanish, an empty text must stay empty, and an unknown key is
// returned as it is.
test.each([
  { key: 'comment.replys', values: [3], chinese: '3条回复', english: '3 replies' },
  { key: 'comment.replys', values: [0], chinese: '0条回复', english: '0 replies' },
  {
    key: 'detail.submitVoteOverTips',
    values: ['$&', 2],
    chinese: '$&最多可选2项',
    english: '$&, 2 items can be selected at most.',
  },
  {
    key: 'privilege.civilizationPointsWithLevel',
    values: { value: 80, level: 'Lv3' },
    chinese: '文明分 Lv3 80',
    english: 'Civility score Lv3 80',
  },
  { key: 'card.browses', chinese: '浏览', english: ' View' },
  { key: 'common.Pull-downRefresh', chinese: '下拉刷新', english: 'Pull-down Refresh' },
  { key: 'activity.district/county', chinese: '区/县', english: 'District/County' },
  { key: 'admin.tiao', chinese: '条', english: '' },
  { key: 'space.nothing', chinese: 'space.nothing', english: 'space.nothing' },
])('$key reads "$chinese" and "$english"', ({ key, values, chinese, english }) => {
  setLocale('cn')
  expect(text(key as TextKey, values)).toBe(chinese)
  setLocale('en')
  expect(text(key as TextKey, values)).toBe(english)
})
