/*
 * Checks that the fold arrow lands at the end of a summary's last line, that unsafe markup
 * disappears, and how the words of a post are counted.
 */
import { marked } from 'marked'
import { expect, test } from 'vitest'
import { countPostWords, renderAiSummaryHtml } from './summaryText'

const arrow = { src: 'up.svg', clickName: 'fold' }
const IMG = '<img src="up.svg" alt="" class="ai-arrow-content" data-sensors-click="fold">'

test.each([
  ['a list', '一句话\n\n- 甲\n- **乙**', `<li><strong>乙${IMG}</strong></li>`],
  ['text after an element', '**甲**乙', `<p><strong>甲</strong>乙${IMG}</p>`],
  ['an empty summary (no arrow)', '', ''],
  [
    'a summary with unsafe markup',
    '<img src=x onerror="alert(1)">好<script>alert(1)</script>',
    `好${IMG}`,
  ],
])('the arrow is at the end of the last line of %s', (_name, markdown, end) => {
  const html = renderAiSummaryHtml(marked.parse(markdown, { async: false }), arrow)
  expect(html.replace(/\n/g, '')).toContain(end)
  // Splitting at the class name gives two parts for one arrow and one part for none. The empty
  // case needs this, because every string contains ''.
  expect(html.split('ai-arrow-content')).toHaveLength(end ? 2 : 1)
  expect(html).not.toMatch(/script|onerror/)
})

// In the first row, two characters, "world" and "2027" make 4. In the second, the markers are
// removed and two characters remain.
test.each([
  ['<p>你好 world 2027</p><p> </p>', 4],
  ['看[emoji:5][img::::12:::| style="width:1px;"::][::::video::3::::]图', 2],
  ['', 0],
])('the text "%s" has %i words', (content, count) => {
  expect(countPostWords(content)).toBe(count)
})
