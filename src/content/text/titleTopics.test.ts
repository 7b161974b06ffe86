/*
 * Checks titles of a post's page with renderTitleTopic and titles of cards with markCardTopics.
 * The rows of the table cover escaping, line breaks, topic links and flagged words.
 */
import { expect, test } from 'vitest'
import { appInfo } from '../../core/state/app'
import { isTopicAddress, markCardTopics, renderTitleTopic, type TitleOptions } from './titleTopics'

appInfo.baseUrl = 'https://c.example'
const address = (name: string) => `https://c.example/qzapi/user/v1/topics/redirect?name=${name}`
/**
 * The address holds the encoded name, while readers see the text, e.g. C%2B%2B and C++.
 */
const link = (text: string, name = text) =>
  `<a class="subject" target="_blank" data-href="${address(name)}">#${text}#</a>`
const mark = (text: string) => `<span class="qz-matched-words">${text}</span>`

/**
 * In #ab#cd#, the first match uses up the second #, so cd# has no start left. A topic needs 2 to
 * 32 characters, so a single a and 33 times b stay text. R&D is linked only because subject names
 * it: the general pattern excludes &. Half an emoji makes encodeURIComponent throw, which leaves
 * the text. In the style, #fff;background:# would fit the pattern, but replaceInText skips tags.
 */
const titles: [TitleOptions, string][] = [
  [{ title: 'a<b & c' }, 'a&lt;b &amp; c'],
  [{ title: 'a<b>b</b>', isHandXss: false }, 'a<b>b</b>'],
  [{ title: '\n\nx\ny\n' }, 'x\ny'],
  [{ title: '&lt;b&gt;' }, '&amp;lt;b&amp;gt;'],

  [{ title: 'x\ny', allowNewlineCharacter: true }, 'x<br>y'],
  [{ title: '<b>&lt;i&gt; &amp;lt;', allowNewlineCharacter: true }, '&lt;b&gt;&lt;i&gt; &amp;lt;'],

  [{ title: '#ab#cd#' }, `${link('ab')}cd#`],
  [{ title: '#ab##cd#' }, link('ab') + link('cd')],
  [{ title: `#a##${'b'.repeat(33)}# #x y# #(a)#` }, `#a##${'b'.repeat(33)}# #x y# #(a)#`],
  [{ title: '#C++#' }, link('C++', 'C%2B%2B')],
  [{ title: '#ab#', allowSubject: false }, '#ab#'],
  [{ title: '#ab#', subject: [] }, '#ab#'],
  [{ title: '#ab# #ab#', subject: ['ab', 'ab'], allowSubject: false }, `${link('ab')} #ab#`],
  [{ title: '#R&D#', subject: ['R&D'] }, link('R&amp;D', 'R%26D')],
  [{ title: '#ab\ud83d#' }, '#ab\ud83d#'],
  [
    { title: '<p style="color:#fff;background:#000">#ab#</p>', isHandXss: false },
    `<p style="color:#fff;background:#000">${link('ab')}</p>`,
  ],

  [{ title: 'a.b axb', matchedWords: ['a.b'], status: 0 }, `${mark('a.b')} axb`],
  [{ title: 'amp & lt', matchedWords: ['amp', ''], status: 0 }, `${mark('amp')} &amp; lt`],
  [{ title: 'a.b', matchedWords: ['a.b'], status: 1 }, 'a.b'],
]
test.each(titles)('renders the title %j', (options, html) => {
  expect(renderTitleTopic(options)).toBe(html)
})

test('a card title marks #topics#, and only their URLs count as topic addresses', () => {
  // Card topics may contain quotation marks and parentheses, unlike those found by pattern in page
  // titles. Whitespace is excluded in both, so #a b# stays text.
  const html = markCardTopics('<b> #a"(b)# #a b#')
  expect(html).toBe(
    `&lt;b&gt; <span class="subject" style="color:var(--txt-link-color)" id="${address('a%22(b)')}">#a"(b)#</span> #a b#`,
  )
  expect(isTopicAddress(address('a'))).toBe(true)
  expect(isTopicAddress('https://evil.example/qzapi/user/v1/topics/redirect?name=a')).toBe(false)
  expect(markCardTopics('周末 #徒步# 去', true)).toBe('周末#徒步#去')
})
