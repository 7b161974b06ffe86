import { expect, test } from 'vitest'
import { cleanInterviewTitle } from '../../core/post/interviewTitle'
import { isDarkMode } from '../../core/state/display'
import { stripPostMarkup } from '../../core/text/markupText'
import { scaleContentFontSize } from '../../core/user/contentFontSize'
import { adaptDarkColors } from './darkColors'
import { emojiMarkersToImages } from './emojiImages'
import { renderMentions } from './mentions'
import { renderTitleTopic } from './titleTopics'

const many = (text: string) => text.repeat(200_000)

function fitToDarkMode(color: string): string {
  isDarkMode.value = true
  const text = document.createElement('div')
  text.innerHTML = `<font color="${color}">`
  adaptDarkColors(text)
  isDarkMode.value = false
  return text.querySelector('font')?.getAttribute('color') ?? ''
}

/** Patterns that begin anew at each letter would take a phone minutes. */
test.each<{ name: string; read: (text: string) => string; text: string }>([
  { name: 'signs that begin a tag', read: stripPostMarkup, text: many('<') },
  { name: 'a size of many digits', read: scaleContentFontSize, text: `font-size:${many('1')}` },
  { name: 'emojis without an end', read: emojiMarkersToImages, text: many('[emoji:') },
  { name: 'mentions without an end', read: renderMentions, text: many('[at::::maskName=') },
  { name: 'a colour of many digits', read: fitToDarkMode, text: `rgb${many('1')}` },
  {
    name: 'videos without an end',
    read: (text) => stripPostMarkup(text, true),
    text: `${many('[::::video::url|:|')}[img::::`,
  },
  {
    name: 'margins of nothing',
    read: (title) => cleanInterviewTitle(title, true),
    text: many('margin-margin:'),
  },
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
