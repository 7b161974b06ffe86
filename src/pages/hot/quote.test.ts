/*
 * Checks how `quoteParts` splits a comment. Each result is joined into one string, so that an
 * expected value shows the split and the kind of each part.
 */
import { expect, test } from 'vitest'
import type { EmojiItem } from '../../core/records'
import { quoteParts } from './quote'

const emojis = [{ id: '7', code: 'smile', url: 'https://e.example/smile.png' }] as EmojiItem[]

/** The parts as text: a large first character as (x), a large first emoji as <code>. */
const partsAsText = (content: string) =>
  quoteParts(content, emojis)
    .map((part) => {
      if (part.kind === 'emoji') return part.isFirst ? `<${part.emoji.code}>` : part.emoji.code
      return part.kind === 'capital' ? `(${part.text})` : part.text
    })
    .join('|')

// The woman at a computer is three code points joined by U+200D and must stay one character. A
// leading non-breaking space makes `quoteParts` remove the later ones too, hence "安" without a
// space.
test.each([
  { content: '<p>大家好</p>', shown: '(大)|家好' },
  { content: '好', shown: '(好)' },
  { content: '👩‍💻上班', shown: '(👩‍💻)|上班' },
  { content: '[emoji:smile]早', shown: '<smile>|早' },
  { content: '早[emoji:smile][emoji:none]', shown: '(早)|smile|[emoji:none]' },
  { content: '&nbsp; 早&nbsp;安', shown: '(早)|安' },
  { content: '&lt;img src=x onerror=alert(1)&gt;', shown: '(<)|img src=x onerror=alert(1)>' },
  { content: '<script>alert(1)</script>早', shown: '(早)' },
  { content: '', shown: '' },
])('"$content" is quoted as $shown', ({ content, shown }) => {
  expect(partsAsText(content)).toBe(shown)
})
