import { topOverlay } from '../state/backHandlers'

/**
 * Returns a function that checks whether the user is still on the same page and has opened nothing
 * over it. Get it before a request, and call it before the response changes anything on the screen.
 */
export function samePageCheck(): () => boolean {
  const { href } = window.location
  const overlay = topOverlay()
  return () => {
    // In the hosts the next page has its own web view. This page then keeps its URL, but is hidden.
    return !document.hidden && window.location.href === href && topOverlay() <= overlay
  }
}
