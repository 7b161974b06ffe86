/*
 * Turns the text of a field into HTML, using the flags and matched words of the current post.
 * Without a loaded post it returns an empty string.
 */
import { highlightMatchedWords } from '../../../content/text/matchedWords'
import { highlightsFlaggedWords, renderTitleTopic } from '../../../content/text/titleTopics'
import { topic, windowofAdministration } from '../../../core/post'

export function renderFieldText(title: string, withSubjects = false): string {
  const post = topic.value
  if (!post) return ''
  const { status, matchedWords, matchedWordsDetail, subject } = post
  // If there are detailed matches, the plain word list is left empty here, and the details are
  // applied to the finished HTML below.
  const html = renderTitleTopic({
    title,
    matchedWords: matchedWordsDetail?.length ? [] : matchedWords,
    status,
    subject: withSubjects ? subject : undefined,
    allowSubject: !windowofAdministration.value,
    allowNewlineCharacter: true,
  })
  return highlightsFlaggedWords(status) ? highlightMatchedWords(html, matchedWordsDetail) : html
}
