/*
 * Calls the bound function when a click lands outside its element. The listener sits on the
 * document, so it misses clicks whose propagation was stopped.
 */
import type { Directive } from 'vue'

type Value = (event: MouseEvent, el: HTMLElement) => void

const listeners = new WeakMap<HTMLElement, (event: MouseEvent) => void>()
/**
 * Kept apart from the listener, so that a click after a rerender runs the newest function.
 */
const values = new WeakMap<HTMLElement, unknown>()

export const clickoutsideDirective: Directive<HTMLElement, Value> = {
  mounted(el, { value }) {
    const listener = (event: MouseEvent) => {
      if (el.contains(event.target as Node)) return
      const run = values.get(el)
      if (typeof run === 'function') run(event, el)
    }
    values.set(el, value)
    listeners.set(el, listener)
    document.addEventListener('click', listener)
  },
  updated: (el, { value }) => void values.set(el, value),
  beforeUnmount(el) {
    const listener = listeners.get(el)
    if (listener) document.removeEventListener('click', listener)
  },
}
