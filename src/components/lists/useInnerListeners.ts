import type { Ref } from 'vue'
import type { ScrollInstance, ScrollListener } from './scrollInstance'

interface Listened {
  type: string
  fn: ScrollListener
  args: (AddEventListenerOptions | boolean)[]
}

/** Listeners that components inside a scroll container put on its root element. */
export function useInnerListeners(
  root: Ref<HTMLElement | undefined>,
): Pick<ScrollInstance, 'addCustomEvent' | 'removeCustomEvent'> {
  let customEventList: Listened[] = []
  return {
    addCustomEvent(type, fn, ...args) {
      root.value?.addEventListener(type, fn, ...args)
      customEventList.push({ type, fn, args })
    },
    /** Without a type and function it removes them all. */
    removeCustomEvent(type, fn) {
      const isMeant = (entry: Listened) => !type || !fn || (entry.type === type && entry.fn === fn)
      for (const entry of customEventList.filter(isMeant)) {
        root.value?.removeEventListener(entry.type, entry.fn, ...entry.args)
      }
      customEventList = customEventList.filter((entry) => !isMeant(entry))
    },
  }
}
