import { postRules } from '#postRules'
import { isAdminMode } from '../../core/post'
import { WAITS_FOR_REVIEW } from '../../core/records/reviewStatus'
import { appInfo } from '../../core/state/app'
import { escapeHtml, escapeRegExp, stripPostMarkup } from '../../core/text/markupText'
import { element, replaceInText } from './markup'
import { markWord } from './matchedWords'

// What the services take for the name of a topic differs between titles and cards.
const titleTopic = /#([^#"'“”‘’＂＇@＠()<>＜＞&＆[\]{}\\ùÙ\s]{2,32})#/.source
const cardTopic = /#([^#@<>&'\\ùÙ\s]{2,32})#/.source

const topicAddressStart = () => `${appInfo.baseUrl}/qzapi/user/v1/topics/redirect?name=`

/** Whether an address found in a card is one that `markCardTopics` wrote: those of authors are not. */
export const isTopicAddress = (address: string): boolean => address.startsWith(topicAddressStart())

/** A link to the topic; the mere text where half a character is all that is left of a name. */
function linkTopic(text: string, name: string, link: (address: string) => string): string {
  try {
    return link(topicAddressStart() + encodeURIComponent(name))
  } catch {
    return text
  }
}

const titleLink = (text: string, name: string): string =>
  linkTopic(text, name, (address) =>
    element('a', { class: 'subject', target: '_blank', 'data-href': address }, text),
  )

/** The text that HTML shows, for fields that are stored escaped. */
function decodeEntities(html: string): string {
  const box = document.implementation.createHTMLDocument('').createElement('textarea')
  box.innerHTML = html
  return box.textContent ?? ''
}

export interface TitleOptions {
  title: string
  /** Words to mark while the post waits for review. */
  matchedWords?: string[] | null
  /** Names of the post's topics, where they are known. */
  subject?: string[] | null
  /** Links whatever looks like a topic when none are given. */
  allowSubject?: boolean
  status?: number
  /** For fields of several lines. */
  allowNewlineCharacter?: boolean
  /** False for a title that is HTML already. */
  isHandXss?: boolean
}

/** Whether flagged words stand out in the titles and text fields of posts with this status. */
export const marksWords = (status?: number): boolean =>
  status === WAITS_FOR_REVIEW && (postRules.marksWordsForAll || isAdminMode.value)

/** The HTML of a post's title or text field. */
export function renderTitleTopic(options: TitleOptions): string {
  const { title, subject, allowSubject = true, isHandXss = true } = options
  if (typeof title !== 'string') return title
  const lines = options.allowNewlineCharacter
  let html = title
  // Decoded before anything is marked up: what an author typed must never come alive.
  if (isHandXss) html = escapeHtml(lines ? decodeEntities(title) : title)

  if (marksWords(options.status)) {
    for (const word of options.matchedWords ?? []) if (word) html = markWord(html, word)
  }
  if (Array.isArray(subject)) {
    for (const name of new Set(subject)) html = linkFirst(html, name)
  } else if (allowSubject) html = replaceInText(html, titleTopic, titleLink)

  return lines ? html.replace(/\n/g, '<br>') : trimLineFeeds(html)
}

/** By hand: a pattern for the end begins anew at each line feed of a long run within the text. */
function trimLineFeeds(text: string): string {
  let end = text.length
  while (text[end - 1] === '\n') end--
  return text.slice(0, end).replace(/^\n+/, '')
}

function linkFirst(html: string, name: string): string {
  let found = false
  return replaceInText(html, `#${escapeRegExp(escapeHtml(name))}#`, (text) => {
    if (found) return text
    found = true
    return titleLink(text, name)
  })
}

const cardLink = (text: string, name: string): string =>
  linkTopic(text, name, (id) =>
    element('span', { class: 'subject', style: 'color:var(--txt-link-color)', id }, text),
  )

/** The title of a card: topics stand out, and tell their address by `id`. `plain` gives mere text. */
export function markCardTopics(title: unknown, plain = false): string {
  const html = replaceInText(escapeHtml(String(title ?? '')), cardTopic, cardLink)
  return plain ? stripPostMarkup(html) : html
}

/** The same where the names of the title's topics are known: nothing else is one. */
export const markNamedTopics = (title: unknown, names: string[]): string =>
  names.reduce(
    (html, name) =>
      replaceInText(html, `#${escapeRegExp(escapeHtml(name))}#`, (text) => cardLink(text, name)),
    escapeHtml(String(title ?? '')),
  )
