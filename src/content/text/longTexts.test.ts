import { expect, test } from 'vitest'
import { stripPostMarkup } from '../../core/text/markupText'
import { scaleContentFontSize } from '../../core/user/contentFontSize'
import { emojiMarkersToImages } from './emojiImages'
import { renderTitleTopic } from './titleTopics'

const many = (text: string) => text.repeat(200_000)

/** Patterns that begin anew at each letter would take a phone minutes. */
test.each<{ name: string; read: (text: string) => string; text: string }>([
  { name: 'signs that begin a tag', read: stripPostMarkup, text: many('<') },
  { name: 'a size of many digits', read: scaleContentFontSize, text: `font-size:${many('1')}` },
  { name: 'emojis without an end', read: emojiMarkersToImages, text: many('[emoji:') },
  {
    name: 'empty lines within a title',
    read: (title) => renderTitleTopic({ title }),
    text: `x${many('\n')}x`,
  },
])('a text made to hang the page is read at once: $name', ({ read, text }) => {
  const start = performance.now()
  expect(read(text)).toBe(text)
  expect(performance.now() - start).toBeLessThan(2000)
})
