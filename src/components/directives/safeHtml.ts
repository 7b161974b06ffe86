/*
 * Shows a bound string as sanitized HTML, and empties the element for values of other types.
 */
import type { Directive } from 'vue'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'

const clean = (value: unknown): string => (typeof value === 'string' ? sanitizeHtml(value) : '')

export const safeHtmlDirective: Directive<HTMLElement, unknown> = {
  beforeMount(el, { value }) {
    // Keeps the content inside the element: see `base.css`.
    el.dataset.html = ''
    el.innerHTML = clean(value)
  },
  updated(el, { value, oldValue }) {
    // Skipping equal values keeps the existing child nodes.
    if (value !== oldValue) el.innerHTML = clean(value)
  },
}
