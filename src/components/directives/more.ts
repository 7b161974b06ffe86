import type { Directive } from 'vue'
import { observeIntersection } from '../observeIntersection'

/** Use `v-more` once per page: all its elements share the callback of the last mounted one. */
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
