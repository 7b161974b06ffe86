import { topOverlay } from '../state/backHandlers'

/**
 * Tells whether the reader is still where the tap was, with nothing opened over it since. Taken
 * before a request, asked before its answer opens, closes, scrolls or says something.
 */
export function samePageCheck(): () => boolean {
  const { href } = window.location
  const overlay = topOverlay()
  return () => {
    // In the hosts the next page is a web view of its own: this one keeps its address and is hidden.
    return !document.hidden && window.location.href === href && topOverlay() <= overlay
  }
}
