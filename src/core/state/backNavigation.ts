const wasLoadedBy = (type: NavigationTimingType) =>
  performance
    .getEntriesByType('navigation')
    .some((entry) => (entry as PerformanceNavigationTiming).type === type)

/** True if the user went back or forward to the page on screen. */
export let isBackNavigation = wasLoadedBy('back_forward')

/**
 * Also true after a reload, which is how apps restore a page that the phone has discarded. Only
 * pages that were shown before have a history state.
 */
export let isSamePage = isBackNavigation || (wasLoadedBy('reload') && window.history.state !== null)

/** Call this before the page is rebuilt, so that it restores its state as after going back. */
export function treatAsBackNavigation(): void {
  isBackNavigation = isSamePage = true
}

/** Call this before the router starts: its listener creates the page, which reads these values. */
export function watchBackNavigation(): void {
  window.addEventListener('popstate', ({ state }) => {
    // The router stores a state for each page it has shown. A followed link has none yet.
    isBackNavigation = isSamePage = state !== null
  })
}
