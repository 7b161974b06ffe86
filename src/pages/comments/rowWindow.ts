import { inject, onBeforeUnmount, provide } from 'vue'
import { SCROLL_BOX } from './selectors'

type Watcher = (entry: IntersectionObserverEntry) => void
interface RowWindow {
  watch: (row: Element, fn: Watcher) => void
  forget: (row: Element) => void
}
const ROW_WINDOW = Symbol('rows near the screen')
/** How far beyond the screen rows are drawn. */
const REACH = '1500px 0px'

/** One observer for all rows of a list. */
export function provideRowWindow(): void {
  const watchers = new WeakMap<Element, Watcher>()
  let observer: IntersectionObserver | undefined
  provide<RowWindow>(ROW_WINDOW, {
    watch(row, fn) {
      observer ??= new IntersectionObserver(
        (entries) => {
          for (const entry of entries) watchers.get(entry.target)?.(entry)
        },
        { root: row.closest(SCROLL_BOX), rootMargin: REACH },
      )
      watchers.set(row, fn)
      observer.observe(row)
    },
    forget: (row) => observer?.unobserve(row),
  })
  onBeforeUnmount(() => observer?.disconnect())
}

export const useRowWindow = () => inject<RowWindow>(ROW_WINDOW)!
