import type { Directive } from 'vue'
import { observeIntersection } from '../observeIntersection'

/** Shared by all elements: the callback of the last mounted element is called for every one. */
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
