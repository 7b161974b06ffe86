/*
 * Turns a draft's title into HTML in which each `#topic#` from the draft's own topics is a
 * coloured span. Its id holds the address that leads to the topic.
 */
import { element, replaceInText } from '../../../content/text/markup'
import { appInfo } from '../../../core/state/app'
import { escapeHtml, escapeRegExp } from '../../../core/text/markupText'
import type { DraftSummary } from './drafts'

export function draftTitle({ title, topics }: Pick<DraftSummary, 'title' | 'topics'>): string {
  if (!title) return '[无标题]'
  const html = escapeHtml(title)
  if (!topics?.length) return html
  // The title is escaped before the search, so the keys are too: "A&B" is found as "A&amp;B",
  // while the address gets the raw name as "A%26B".
  const names = new Map(topics.map((topic) => [escapeHtml(topic), topic]))
  return replaceInText(
    html,
    `#(${[...names.keys()].map(escapeRegExp).join('|')})#`,
    (text, name) => {
      const topic = encodeURIComponent(names.get(name) ?? '')
      const id = `${appInfo.baseUrl}/qzapi/user/v1/topics/redirect?name=${topic}`
      return element('span', { class: 'subject', style: 'color:var(--txt-link-color)', id }, text)
    },
  )
}
