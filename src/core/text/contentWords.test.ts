/*
 * Checks line breaks between blocks, decoded entities, rewritten or removed markers, and that an
 * image tag leaves no text.
 */
import { expect, test } from 'vitest'
import { contentWords } from './contentWords'

test.each([
  ['<p>a&lt;b<br>c</p><p>d</p>', 'a<b\nc\nd'],
  ['[at::::maskName=小满::::maskId=7::::] 来[emoji:5]看[::::video::3::::]', '@小满 来看'],
  ['<img src=x onerror=alert(1)>好', '好'],
])('"%s" is copied as "%s"', (content, text) => {
  expect(contentWords(content)).toBe(text)
})
