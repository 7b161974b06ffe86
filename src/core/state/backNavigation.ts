const arrivedBy = (type: NavigationTimingType) =>
  performance
    .getEntriesByType('navigation')
    .some((entry) => (entry as PerformanceNavigationTiming).type === type)

/** The reader went back to the page on screen, instead of opening it anew. */
export let isBackNavigation = arrivedBy('back_forward')

/**
 * Also true after a reload, which is how a host brings back a page that the phone has dropped. The
 * router has marked the history entry of a page that was shown before.
 */
export let isSamePage = isBackNavigation || (arrivedBy('reload') && window.history.state !== null)

/** Before the router starts, which builds the next page as soon as it hears of a step. */
export function watchBackNavigation(): void {
  window.addEventListener('popstate', ({ state }) => {
    // The router marks each page that was shown; a link inside the document brings an unmarked one.
    isBackNavigation = isSamePage = state !== null
  })
}
