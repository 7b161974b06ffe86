/*
 * Fixes the single child of an element to the top of the viewport while the loading page is
 * visible, and undoes this afterwards. Mounting, updates and a watcher on the shared state run the
 * same function.
 */
import { type ObjectDirective, watch } from 'vue'
import { loadingPageState } from '../../core/state/loadingPage'

const cleanups = new WeakMap<HTMLElement, () => void>()

function pinLoadingChild(el: HTMLElement): void {
  const [child, second] = el.children
  if (!(child instanceof HTMLElement) || second) return
  const pinned = loadingPageState.visible
  // A fixed child leaves the normal flow, so the parent takes over its height, or the content
  // below would move up.
  el.style.height = pinned ? `${child.offsetHeight}px` : ''
  const style = { position: 'fixed', zIndex: '100001', width: '100%', top: '0', left: '0' }
  for (const [name, value] of Object.entries(style)) {
    child.style[name as keyof typeof style] = pinned ? value : ''
  }
}

/** For an element that contains only a header: keeps it usable above the full-page loading view. */
export const qzfixedDirective: ObjectDirective<HTMLElement> = {
  mounted(el) {
    pinLoadingChild(el)
    cleanups.set(
      el,
      watch(
        () => loadingPageState.visible,
        () => pinLoadingChild(el),
      ),
    )
  },
  updated: pinLoadingChild,
  beforeUnmount: (el) => cleanups.get(el)?.(),
}
