import type { Directive } from 'vue'
import { observeIntersection } from '../observeIntersection'

/** One for the whole page: the element that came last decides what happens for all of them. */
let callback: (() => void) | undefined
let observer: Partial<IntersectionObserver> = {}

/** Calls back whenever the element comes into view. */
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
