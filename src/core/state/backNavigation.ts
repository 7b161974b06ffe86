const wasLoadedBy = (type: NavigationTimingType) =>
  performance
    .getEntriesByType('navigation')
    .some((entry) => (entry as PerformanceNavigationTiming).type === type)

/** True if the user went back or forward to the page on screen. */
export let isBackNavigation = wasLoadedBy('back_forward')

/**
 * Like `isBackNavigation`, but also true after a reload, as apps reload a page that the phone has
 * discarded. The router adds the history state: if there is none, the page was reloaded before it
 * had started, and there is nothing to restore.
 */
export let isRestoredPage =
  isBackNavigation || (wasLoadedBy('reload') && window.history.state !== null)

/** Call this before all components are recreated, so that they restore their state. */
export function treatAsBackNavigation(): void {
  isBackNavigation = isRestoredPage = true
}

/** Call this before creating the router: its own listener opens the page that reads the values. */
export function watchBackNavigation(): void {
  window.addEventListener('popstate', ({ state }) => {
    // A link that changes the hash also causes this event, but its history entry has no state yet.
    isBackNavigation = isRestoredPage = state !== null
  })
}
