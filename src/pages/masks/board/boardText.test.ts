/*
 * Checks the HTML of board texts after sanitizing, by reading the resulting elements. This covers
 * what users see and which attributes survive, not the exact markup.
 */
import { expect, test } from 'vitest'
import type { EmojiItem } from '../../../core/records'
import { sanitizeHtml } from '../../../core/text/sanitizeHtml'
import { boardTextHtml } from './boardText'

/**
 * Markers refer to `code`, here "sm", and not to `name`.
 */
const smile = { id: '1', code: 'sm', name: '微笑', url: '/smile.png', type: '1' } as EmojiItem

function draw(content: string): HTMLElement {
  const box = document.createElement('div')
  box.innerHTML = sanitizeHtml(boardTextHtml(content, [smile]))
  return box
}

// Text must be escaped exactly once: "&lt;" and "<" both end up as a visible "<", also inside the
// name of a mention.
test.each([
  ['HTML characters', 'a <b>c</b> & d', 'a <b>c</b> & d'],
  ['HTML characters that our editor has escaped', '1 &lt; 2 &amp; 3', '1 < 2 & 3'],
  [
    'HTML characters beside a mention',
    '<b>x [at::::maskName=林<小::::maskId=7::::] y',
    '<b>x @林<小 y',
  ],
  ['markers of unknown emojis', '[emoji:] [emoji:zz]', '[emoji:] [emoji:zz]'],
  ['line breaks', 'a\nb', 'a\nb'],
])('%s are displayed as the user typed them', (_name, content, shown) => {
  const box = draw(content)
  expect(box.textContent).toBe(shown)
  expect(box.querySelector('b')).toBeNull()
})

// A final full stop belongs to the URL, because the pattern allows it. ">" and the Chinese comma
// are not allowed and end it.
test.each([
  ['看http://a.example/x?b=1&c=2.', 'http://a.example/x?b=1&c=2.'],
  ['<https://a.example/x>', 'https://a.example/x'],
  ['https://a.example/x，好', 'https://a.example/x'],
])('the URL in "%s" becomes a link', (content, address) => {
  const link = draw(content).querySelector('a.system_a_link')
  expect(link?.getAttribute('data-href')).toBe(address)
  expect(link?.textContent).toBe(address)
})

// `<em>` is the only tag in the content that may become an element.
test('mentions become links, emojis pictures, and highlighted words stay highlighted', () => {
  const box = draw('[at::::maskName=林晓舟::::maskId=2001::::] [emoji:sm]<em>跑步</em>')
  expect(box.querySelector('a.system_user_at_link')?.getAttribute('maskid')).toBe('2001')
  expect(box.querySelector('img.emoji')?.getAttribute('data-code')).toBe('sm')
  expect(box.querySelector('em')?.textContent).toBe('跑步')
})
