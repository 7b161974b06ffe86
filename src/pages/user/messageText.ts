import { renderMentions } from '../../content/text/mentions'
import { escapeHtml } from '../../core/text/markupText'

/** Escapes all HTML except for `<em>`, which highlights words. */
export const escapeKeepingMarks = (text: string): string =>
  escapeHtml(text).replace(/&lt;(\/?em)&gt;/g, '<$1>')

export const messageHtml = (text = ''): string => renderMentions(escapeKeepingMarks(text))
