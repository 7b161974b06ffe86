/*
 * Tests renderContentHtml from the raw text to its HTML and, for media ids and scripts, also the
 * result of sanitizeHtml. The first table compares complete strings, while single tests change
 * shared state such as the font size level, the admin flags or the topic. That state lives in
 * imported modules, so it is reset after each test. The emojis are set once and serve all tests.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { setEmojiData, topic, topicFields } from '../../core/post'
import type { CommentRecord, EmojiItem, Post, PostField, ReplyRecord } from '../../core/records'
import { appInfo } from '../../core/state/app'
import { fontSizeLevel } from '../../core/state/display'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'
import { renderContentHtml } from './renderContent'

// Output with custom media elements makes renderContentHtml import this module later; the mock
// keeps the real elements from being defined. Vitest moves this call above the imports.
vi.mock('../elements', () => ({ defineContentElements: () => {} }))
vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('ZeforaApp')

/**
 * Must hold an element: without one, renderContentHtml returns an empty text.
 */
const container = ref(document.createElement('div'))
const render = (text: unknown) => renderContentHtml(text, { type: 'topic' }, container)

// The quotation mark in the URL shows that attribute values get escaped: it has to come out as
// &quot;.
setEmojiData([{ code: '7', url: '/a"b_1x1.png', type: '1' } as EmojiItem])
afterEach(() => {
  fontSizeLevel.value = 1
  appInfo.isAdmin = false
  topic.value = null
  topicFields.value = []
})

const mention = '[at::::maskName=小周::::maskId=12::::]'
const video = '<qz-content-video qz-video-id="12" qz-type="topic"></qz-content-video>'
/**
 * No placeholder is expected inside, because picturePlace finds no pictures while topic is null.
 */
const image = (style: string) =>
  `<qz-content-img imgid="3" stylestr="${style}" qz-type="topic"></qz-content-img>`

// In the second row, the break between "two" and "words" has printable ASCII on both sides and
// becomes a space. The next one follows a space and the last one stands between Chinese
// characters, so both just vanish. The picture marker with a tag stays text because splitTags cuts
// it at the tag, and neither piece is a whole marker.
test.each([
  ['a line break', '一\n二\t<p\nclass="a">三</p>', '一二<p class="a">三</p>'],
  ['a line break between Latin words', 'two\r\nwords, \none 行\n字', 'two words, one 行字'],
  ['a code block', '<PRE>a\n\tb</PRE>\nc', '<PRE>a\n\tb</PRE>c'],
  ['a link', '<A class="x" HREF="/a">b</A>', '<A class="x" data-href="/a">b</A>'],
  ['a URL with "&section"', '?a=1&section=2 &sect;', '?a=1&amp;section=2 &sect;'],
  [
    'a style without its `white-space` rule',
    '<p style="white-space : nowrap !important;color:red">',
    '<p style="color:red">',
  ],
  [
    'text that looks like a style',
    'white-space: nowrap; review-box',
    'white-space: nowrap; review-box',
  ],
  [
    'copied text without the classes of this client',
    '<i class="review-box-block a qz-x">',
    '<i class=" a qz-x">',
  ],
  [
    'a flagged word without its stored highlight',
    '<span class="qz-matched-words">a</span>',
    '<span >a</span>',
  ],
  ['a video', '[::::video::12::::]', video],
  ['a video without an id yet as text', '[::::video::uuid|:|1::::]', '[::::video::uuid|:|1::::]'],
  ['a picture', '[img::::3:::|   style="width:1px;"  ::]', image('width:1px;')],
  ['a picture marker without a space', '[img::::3:::|style="v:1"::]', image('v:1')],
  [
    'an injected attribute as part of the style',
    '[img::::3:::|style="" onload="x"::]',
    image('&quot; onload=&quot;x'),
  ],
  [
    'a picture marker with a tag as text',
    '[img::::3:::|style="<b>"::]',
    '[img::::3:::|style="<b>"::]',
  ],
  ['an unknown emoji as text', '[emoji:8][emoji:]', '[emoji:8][emoji:]'],
  [
    'an emoji',
    '[emoji:7]',
    '<qz-content-emoji url="/a&quot;b_1x1.png" qz-type="topic" qz-emoji-type="1" qz-emoji-code="7"></qz-content-emoji>',
  ],
  [
    'a mention with two spaces',
    `${mention}  a`,
    '<a class="system_user_at_link" target="_blank" contenteditable="false" maskid="12">@小周 </a> a',
  ],
  ['a marker within a tag unchanged', `<b title="${mention}">`, `<b title="${mention}">`],
  [
    'tables',
    '<table><td><TABLE></TABLE></td></table><table></table>',
    '<div class="marvek-table-wrapper"><table><td><TABLE></TABLE></td></table></div><div class="marvek-table-wrapper"><table></table></div>',
  ],
  ['a value that is not a text as an empty one', 12, ''],
])('renders %s', (_, text, html) => {
  expect(render(text)).toBe(html)
})

test('media in a reply get the ids of the reply and its comment', () => {
  const comment = { commentId: '5', commentReplyId: '6' } as ReplyRecord
  const html = renderContentHtml('[::::video::1::::]', { type: 'commentReply', comment }, container)
  // The order of the ids follows the owner object in renderMarkers. Checking after sanitizeHtml
  // shows that they survive it.
  expect(sanitizeHtml(html)).toContain('qz-commentid="5" qz-replyid="6"')
})

test('the font size level of the user scales sizes in styles only', () => {
  fontSizeLevel.value = 3
  // Level 3 turns 14px into 18px within the tag. The same words in the text stay, because cleanTag
  // does the scaling and gets only tags.
  expect(render('<p style="font-size: 14px">font-size: 14px')).toBe(
    '<p style="font-size:18px">font-size: 14px',
  )
})

test('mentions have no link in posts with a field of type "SECTION_TITLE"', () => {
  topicFields.value = [{ fieldType: 'SECTION_TITLE' } as PostField]
  // The span shows that the field reached windowofAdministration, which renderMentions receives
  // inverted as its link argument.
  expect(render(mention)).toBe('<span>@小周</span>')
})

test('flagged words are marked for moderators only, while the text waits for review', () => {
  const comment = {
    content: 'nb&nbsp;<b title="nb">',
    status: 0,
    matchedWordsDetail: [{ word: 'nb', label: 'ad' }],
  } as CommentRecord
  const show = () => renderContentHtml(comment.content, { type: 'comment', comment }, container)
  expect(show()).toBe(comment.content)
  appInfo.isAdmin = true
  topic.value = { isAdmin: 1 } as Post
  // The nb in &nbsp; and in the title attribute stays unmarked, because replaceInText skips
  // entities and tags.
  expect(show()).toBe('<span class="qz-matched-words">nb</span>&nbsp;<b title="nb">')
  // The admin flags stay on here, so the new status alone removes the mark.
  comment.status = 1
  expect(show()).toBe(comment.content)
})

test.each([
  '<img src=x onerror=alert(1)>',
  '<p title="[at::::maskName= onclick=alert(1) x=::::maskId=1::::]">a</p>',
  '<p title="[emoji:7] onclick=alert(1)">a</p>',
  '[at::::maskName=<img src=x onerror=alert(1)>::::maskId=1::::]',
  '[img::::1:::|style="" onclick="alert(1)"::]',
  '<a title=">" href="javascript:alert(1)">a</a>',
  '<svg><a xlink:href="javascript:alert(1)"><text>a</text></a></svg>',
  '<scr\nipt>alert(1)</scr\nipt><script>alert(1)</script>',
  '<pre><script>alert(1)</script></pre>',
  '<table><td><div class="marvek-table-wrapper"><iframe srcdoc="<script>alert(1)</script>">',
])('%s runs no script', (text) => {
  const box = document.createElement('div')
  // The HTML parser decides here which tags and attributes really exist, which a search in the
  // string couldn't tell.
  box.innerHTML = sanitizeHtml(render(text))
  for (const element of Array.from(box.querySelectorAll('*'))) {
    expect(element.tagName).not.toMatch(/^(script|iframe)$/i)
    for (const { name, value } of Array.from(element.attributes)) {
      expect(name).not.toMatch(/^on/)
      // cleanTag renames href to data-href, which browsers don't follow, so that attribute is
      // exempt. The pattern also covers xlink:href and srcdoc.
      if (/href|src/.test(name) && name !== 'data-href') expect(value).not.toContain('javascript')
    }
  }
})
