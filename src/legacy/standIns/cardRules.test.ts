/*
 * Checks the links, titles and counts that the older pages' cards show.
 */
import { expect, test } from 'vitest'
import { cardRules } from './cardRules'

test('in a title, each occurrence of the post’s topics becomes a link, other hashtags stay text', () => {
  // The `<b>` and the `&` must come back as plain text after parsing, which shows that the title
  // is escaped.
  const title = '#跑步# #房价# <b> #跑步# #R&D#'
  const html = cardRules.titleOf({ title, subject: ['跑步', 'R&D'] })
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  expect(body.textContent).toBe(title)
  const links = Array.from(body.querySelectorAll('.subject'))
  expect(links.map(({ textContent }) => textContent)).toEqual(['#跑步#', '#跑步#', '#R&D#'])
  // An unencoded `&` would end the parameter, leaving the name "R".
  expect(links[2].id).toMatch(/\?name=R%26D$/)
})

test('cards link to the web address of a post, and view counts have no upper limit', () => {
  const item = { pexUrl: 'pexa://post', url: 'https://a.example/1' }
  expect(cardRules.addressOf(item)).toBe('https://a.example/1')
  expect(cardRules.addressOf({ ...item, postUrl: 'https://a.example/2' })).toBe(
    'https://a.example/2',
  )
  // 123456 is 12.3456 times 万 (10,000), shown with one decimal.
  expect(cardRules.viewCount(123456)).toBe('12.3万')
})

test.each([
  { ranking: 'click', topicType: '', leadsTo: 'special' },
  { ranking: 'reply', topicType: 'special', leadsTo: 'special' },
  { ranking: 'reply', topicType: '', leadsTo: 'h5' },
] as const)(
  'in the ranking "$ranking", an entry of the type "$topicType" links to "$leadsTo"',
  ({ leadsTo, ranking, topicType }) => {
    // All addresses differ, so the result tells which field was chosen. Only "reply" with an empty
    // type skips `specialUrl`.
    const item = { topicType, specialUrl: 'special', h5url: 'h5', url: 'old', pexUrl: 'pexa' }
    expect(cardRules.rankedAddressOf(item, ranking)).toBe(leadsTo)
    // With neither `specialUrl` nor `h5url`, both kinds of ranking fall back to `url`.
    expect(cardRules.rankedAddressOf({ url: 'old' }, ranking)).toBe('old')
  },
)
