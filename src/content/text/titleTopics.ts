import { postRules } from '#postRules'
import { isAdminMode } from '../../core/post'
import { WAITS_FOR_REVIEW } from '../../core/records/reviewStatus'
import { appInfo } from '../../core/state/app'
import { escapeHtml, escapeRegExp, stripPostMarkup } from '../../core/text/markupText'
import { element, replaceInText } from './markup'
import { markWord } from './matchedWords'

// A post's page and its card in lists allow different characters in #topics#, so keep both patterns.
const titleTopic = /#([^#"'“”‘’＂＇@＠()<>＜＞&＆[\]{}\\ùÙ\s]{2,32})#/.source
const cardTopic = /#([^#@<>&'\\ùÙ\s]{2,32})#/.source

const topicAddressStart = () => `${appInfo.baseUrl}/qzapi/user/v1/topics/redirect?name=`

/** Recognizes the URL of a real #topic#. HTML by authors can imitate one with another URL. */
export const isTopicAddress = (address: string): boolean => address.startsWith(topicAddressStart())

/** Returns plain text if the name contains half an emoji, which can't be encoded. */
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

/** For fields that are stored as escaped HTML: otherwise they would be escaped twice. */
function decodeEntities(html: string): string {
  const box = document.implementation.createHTMLDocument('').createElement('textarea')
  box.innerHTML = html
  return box.textContent ?? ''
}

export interface TitleOptions {
  title: string
  matchedWords?: string[] | null
  subject?: string[] | null
  /** Without `subject`, links everything that looks like a #topic#. Default: true. */
  allowSubject?: boolean
  status?: number
  allowNewlineCharacter?: boolean
  /** False if the title is already HTML. */
  isHandXss?: boolean
}

export const highlightsFlaggedWords = (status?: number): boolean =>
  status === WAITS_FOR_REVIEW && (postRules.marksWordsForAll || isAdminMode.value)

export function renderTitleTopic(options: TitleOptions): string {
  const { title, subject, allowSubject = true, isHandXss = true } = options
  if (typeof title !== 'string') return title
  const lines = options.allowNewlineCharacter
  let html = title
  // Escaped before any markup is added, so that HTML typed by an author is shown as text.
  if (isHandXss) html = escapeHtml(lines ? decodeEntities(title) : title)

  if (highlightsFlaggedWords(options.status)) {
    for (const word of options.matchedWords ?? []) if (word) html = markWord(html, word)
  }
  if (Array.isArray(subject)) {
    for (const name of new Set(subject)) html = linkFirst(html, name)
  } else if (allowSubject) html = replaceInText(html, titleTopic, titleLink)

  return lines ? html.replace(/\n/g, '<br>') : trimLineFeeds(html)
}

function trimLineFeeds(text: string): string {
  // The pattern /\n+$/ would take very long for a title with many line breaks in a row inside it.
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

/** Highlights #topics# in the title on a post's card. A tap opens the URL in their `id`. */
export function markCardTopics(title: unknown, plain = false): string {
  const html = replaceInText(escapeHtml(String(title ?? '')), cardTopic, cardLink)
  return plain ? stripPostMarkup(html) : html
}

export const markNamedTopics = (title: unknown, names: string[]): string =>
  names.reduce(
    (html, name) =>
      replaceInText(html, `#${escapeRegExp(escapeHtml(name))}#`, (text) => cardLink(text, name)),
    escapeHtml(String(title ?? '')),
  )
