/*
 * Records each listener it adds to the root element, so that it can be removed later with the same
 * options.
 */
import type { Ref } from 'vue'
import type { ScrollInstance, ScrollListener } from './scrollInstance'

interface Listener {
  type: string
  fn: ScrollListener
  args: (AddEventListenerOptions | boolean)[]
}

/** Lets components inside a scroll container add listeners to its root element. */
export function useInnerListeners(
  root: Ref<HTMLElement | undefined>,
): Pick<ScrollInstance, 'addCustomEvent' | 'removeCustomEvent'> {
  let customEventList: Listener[] = []
  return {
    addCustomEvent(type, fn, ...args) {
      root.value?.addEventListener(type, fn, ...args)
      customEventList.push({ type, fn, args })
    },
    removeCustomEvent(type, fn) {
      // If `type` or `fn` is missing, every recorded listener matches, even when the other one is
      // given.
      const matches = (entry: Listener) => !type || !fn || (entry.type === type && entry.fn === fn)
      for (const entry of customEventList.filter(matches)) {
        // The browser finds a listener only if its capture option is the same as when it was
        // added.
        root.value?.removeEventListener(entry.type, entry.fn, ...entry.args)
      }
      customEventList = customEventList.filter((entry) => !matches(entry))
    },
  }
}
