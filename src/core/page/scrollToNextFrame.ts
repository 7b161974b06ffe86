/**
 * Scrolls in the next animation frame and ignores a missing element.
 */
export function scrollToNextFrame(element: Element | null, options: ScrollToOptions): void {
  if (element) window.requestAnimationFrame(() => element.scrollTo(options))
}
