import type { Directive } from 'vue'
import { observeIntersection } from '../observeIntersection'

/** Only the last element's callback is kept, so a page can use `v-more` for one list only. */
let callback: (() => void) | undefined
let observer: Partial<IntersectionObserver> = {}

export const moreDirective: Directive<HTMLElement, () => void> = {
  mounted(el, { value }) {
    if (typeof value === 'function') callback = value
    observer = observeIntersection(
      el,
      (entry) => {
        if (entry.isIntersecting) callback?.()
      },
      { threshold: [0] },
    )
  },
  beforeUnmount: (el) => observer.unobserve?.(el),
}
