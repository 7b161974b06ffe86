import { topOverlay } from '../state/backHandlers'

/**
 * Call this before a request. When the response arrives, the returned function tells whether the
 * user is still on the same page: a late response must not change another one.
 */
export function samePageCheck(): () => boolean {
  const { href } = window.location
  const overlay = topOverlay()
  return () => {
    // In native apps the next page has its own web view: this page keeps its URL, but is hidden.
    return !document.hidden && window.location.href === href && topOverlay() <= overlay
  }
}
