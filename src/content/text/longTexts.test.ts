/*
 * Feeds very long inputs to the text functions and checks both the result and the time. Each row
 * pairs a function with a text, and one test body runs them all. Functions with other signatures
 * are wrapped, so that they take just a text.
 */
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

/**
 * Turns dark mode on only around the call, because isDarkMode is shared with the other rows. The
 * colour travels through a font element, since adaptDarkColors works on a DOM tree.
 */
function fitToDarkMode(color: string): string {
  isDarkMode.value = true
  const text = document.createElement('div')
  text.innerHTML = `<font color="${color}">`
  adaptDarkColors(text)
  isDarkMode.value = false
  return text.querySelector('font')?.getAttribute('color') ?? ''
}

/** A regular expression that restarts at each character would need minutes for these texts. */
test.each<{ name: string; read: (text: string) => string; text: string }>([
  { name: 'many "<"', read: stripPostMarkup, text: many('<') },
  { name: 'a very long font size', read: scaleContentFontSize, text: `font-size:${many('1')}` },
  { name: 'emoji markers without an end', read: emojiMarkersToImages, text: many('[emoji:') },
  { name: 'mention markers without an end', read: renderMentions, text: many('[at::::maskName=') },
  { name: 'a colour with many digits', read: fitToDarkMode, text: `rgb${many('1')}` },
  {
    name: 'video markers without an end',
    read: (text) => stripPostMarkup(text, true),
    text: `${many('[::::video::url|:|')}[img::::`,
  },
  {
    name: 'margins without a value',
    read: (title) => cleanInterviewTitle(title, true),
    text: many('margin-margin:'),
  },
  {
    name: 'many empty lines inside a title',
    read: (title) => renderTitleTopic({ title }),
    text: `x${many('\n')}x`,
  },
])('a text made to block the page is processed quickly: $name', ({ read, text }) => {
  const start = performance.now()
  // Every text must come back unchanged, so a function that cuts long input short would fail too.
  expect(read(text)).toBe(text)
  expect(performance.now() - start).toBeLessThan(2000)
})
