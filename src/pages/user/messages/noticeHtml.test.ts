/*
 * Checks how notices turn placeholders into HTML. Most cases pass through `sanitizeHtml` and a
 * real element, so they test what remains after sanitising; the last one inspects the raw string
 * from `noticeHtml`.
 */
import { expect, test } from 'vitest'
import { sanitizeHtml } from '../../../core/text/sanitizeHtml'
import { noticeHtml } from './noticeHtml'

/**
 * The query follows the `#`, so the link cases also need `getUrlParam` to read parameters from the
 * fragment.
 */
const home = 'https://people.example/h5/space/new.html#'

/** Returns the text, and what the page's click handler reads: the tag, the class and the id. */
function show(value: string, jumpUrl?: string, name = 'x') {
  const box = document.createElement('p')
  box.innerHTML = sanitizeHtml(
    noticeHtml({ content: `\${${name}}`, mapping: { [name]: { value, jumpUrl } } }),
  )
  const [piece] = box.children
  return { text: box.textContent, tag: piece.tagName, kind: piece.className, id: piece.id }
}

// Only the fields in `shown` are compared. Titles are cut if they exceed 7 characters and contain
// "《": the first has 10, the second exactly 7, the third 9 but no "《".
test.each([
  { value: '春天&夏天', name: 'maskName', shown: { text: '春天&夏天', kind: 'dimmed' } },
  { value: '<img src=x>', shown: { text: '<img src=x>', kind: 'value' } },
  {
    value: '《园区生活指南手册》',
    to: `${home}/index?uuid=1`,
    shown: { text: '《园区生活指...》', tag: 'A' },
  },
  {
    value: '《生活指南》吧',
    to: `${home}/index?uuid=1`,
    shown: { text: '《生活指南》吧', tag: 'A' },
  },
  {
    value: '园区生活和工作指南',
    to: `${home}/index?uuid=1`,
    shown: { text: '园区生活和工作指南' },
  },
  { value: '小林', to: `${home}/mask?maskId=7`, shown: { kind: 'link a-mask', id: '7' } },
  {
    value: '留言',
    to: `${home}/mask?maskId=7&resourceType=MESSAGE_BOARD&resourceId=9`,
    shown: { kind: 'link a-mask-message-board', id: '9' },
  },
  { value: '点我', to: '"><script>', shown: { text: '点我', tag: 'A' } },
])('a notice shows the value "$value" with the link $to', ({ value, to, name, shown }) => {
  expect(show(value, to, name)).toMatchObject(shown)
})

test('a value that looks like a placeholder is not replaced', () => {
  // `$&` would be expanded if it were passed to `replace` as a replacement string, and `c` has no
  // value, so its placeholder stays.
  const mapping = { a: { value: `\${b}` }, b: { value: '$&' } }
  const html = noticeHtml({ content: `\${a}，\${b}，\${c}`, mapping })
  expect(html.replace(/<[^>]*>/g, '')).toBe(`\${b}，$&amp;，\${c}`)
})
