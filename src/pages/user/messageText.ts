import { renderMentions } from '../../content/text/mentions'
import { escapeHtml } from '../../core/text/markupText'

/** Found words come marked with `<em>`; all other tags are mere text. */
export const escapeKeepingMarks = (text: string): string =>
  escapeHtml(text).replace(/&lt;(\/?em)&gt;/g, '<$1>')

/** The text of a comment or message as HTML, to be sanitised. */
export const messageHtml = (text = ''): string => renderMentions(escapeKeepingMarks(text))
