import { highlightMatchedWords, markWord } from '../../../content/text/matchedWords'
import type { MatchedWord } from '../../../core/records'
import { mentionMarker } from '../../../core/text/contentMarkers'
import { text } from '../../../locales'

/** One entry for each word; what is political wins. */
export function reduceMatchedWords(words: MatchedWord[] = []): MatchedWord[] {
  const known = new Map<string, MatchedWord>()
  for (const entry of words) {
    if (!known.has(entry.word) || /^politics$/i.test(entry.label)) known.set(entry.word, entry)
  }
  return [...known.values()]
}

/** A text that is no markup, even where it looks like some. */
export const asText = (text = ''): string => text.replace(/>/g, '&gt;').replace(/</g, '&lt;')

/** Colours the words that the services found, the longest first. */
export const markAuditWords = (html = '', words: string[] = []): string =>
  [...words]
    .filter(Boolean)
    .sort((a, b) => b.length - a.length)
    .reduce((marked, word) => markWord(marked, word, 'audit-word'), html)

const mentions = new RegExp(mentionMarker.source, 'g')

/** Media stand in a text as markers; here their names are enough. */
export const nameMedia = (markup = ''): string =>
  markup
    .replace(/\[img::::[^[\]]*\]/g, `[${text('admin.image')}]`)
    .replace(/\[::::video::(?:(?!\[::::video)[^\]])*\]/g, `[${text('search.video')}]`)
    .replace(/\[emoji:[^[\]]*\]/g, '')
    .replace(mentions, '@$1$3')

interface Excerpts {
  content: string
  contentKey?: { word: string }[]
  matchedWords?: string[]
  matchedWordsDetail?: MatchedWord[]
}

/** What matters of a comment: the passages around the words that were found, or all of it. */
export function passagesOf(item: Excerpts): string[] {
  const { content, contentKey = [], matchedWords, matchedWordsDetail } = item
  if (!matchedWordsDetail?.length || !contentKey.length) {
    return [markAuditWords(nameMedia(content), matchedWords)]
  }
  return contentKey.map(({ word }) => highlightMatchedWords(word, matchedWordsDetail))
}
