import { topOverlay } from '../state/backHandlers'

/** Call this before a request, and the returned function before the response changes the screen. */
export function samePageCheck(): () => boolean {
  const { href } = window.location
  const overlay = topOverlay()
  return () => {
    // In native apps the next page has its own web view: this page keeps its URL, but is hidden.
    return !document.hidden && window.location.href === href && topOverlay() <= overlay
  }
}
