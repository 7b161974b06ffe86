const arrivedBack = (entry: PerformanceEntry) =>
  (entry as PerformanceNavigationTiming).type === 'back_forward'

/** The reader went back to the page on screen, instead of opening it anew. */
export let isBackNavigation = performance.getEntriesByType('navigation').some(arrivedBack)

/** Before the router starts, which builds the next page as soon as it hears of a step. */
export function watchBackNavigation(): void {
  window.addEventListener('popstate', ({ state }) => {
    // The router marks each page that was shown; a link inside the document brings an unmarked one.
    isBackNavigation = state !== null
  })
}
