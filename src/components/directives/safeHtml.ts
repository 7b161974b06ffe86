import type { Directive } from 'vue'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'

const clean = (value: unknown): string => (typeof value === 'string' ? sanitizeHtml(value) : '')

/** HTML from outside as the element's content. */
export const safeHtmlDirective: Directive<HTMLElement, unknown> = {
  // Before the element is in the page, so that a text never shows late.
  beforeMount(el, { value }) {
    el.innerHTML = clean(value)
  },
  updated(el, { value, oldValue }) {
    if (value !== oldValue) el.innerHTML = clean(value)
  },
}
