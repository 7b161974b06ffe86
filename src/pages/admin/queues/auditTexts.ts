/*
 * Prepares reviewed texts for display as HTML: escapes tags, replaces media markers by labels and
 * marks suspicious words. `passagesOf` combines these steps but doesn't escape anything, so
 * escaping is up to the caller.
 */
import { highlightMatchedWords, markWord } from '../../../content/text/matchedWords'
import type { MatchedWord } from '../../../core/records'
import { mentionMarker } from '../../../core/text/contentMarkers'
import { text } from '../../../locales'

/**
 * Keeps one entry for each word. The first one wins unless a later one is labelled "politics",
 * which replaces it but keeps its position.
 */
export function reduceMatchedWords(words: MatchedWord[] = []): MatchedWord[] {
  const known = new Map<string, MatchedWord>()
  for (const entry of words) {
    if (!known.has(entry.word) || /^politics$/i.test(entry.label)) known.set(entry.word, entry)
  }
  return [...known.values()]
}

/**
 * Leaves "&" alone, so entities that are already in the text stay intact.
 */
export const escapeTags = (text = ''): string => text.replace(/>/g, '&gt;').replace(/</g, '&lt;')

/** Marks longer words first: a word isn't found if a part of it is already marked. */
export const markAuditWords = (html = '', words: string[] = []): string =>
  [...words]
    .filter(Boolean)
    .sort((a, b) => b.length - a.length)
    .reduce((marked, word) => markWord(marked, word, 'audit-word'), html)

/**
 * The global flag is needed to replace each mention instead of just the first.
 */
const mentions = new RegExp(mentionMarker.source, 'g')

export const labelMedia = (markup = ''): string =>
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

/** Returns the passages with suspicious words as HTML, or the whole content if there are none. */
export function passagesOf(item: Excerpts): string[] {
  const { content, contentKey = [], matchedWords, matchedWordsDetail } = item
  if (!matchedWordsDetail?.length || !contentKey.length) {
    return [markAuditWords(labelMedia(content), matchedWords)]
  }
  // Both lists are filled here. The passages replace the content, and media markers in them are
  // not labelled.
  return contentKey.map(({ word }) => highlightMatchedWords(word, matchedWordsDetail))
}
