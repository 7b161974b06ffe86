/**
 * Calls back for each intersection change of `element`, by default at 1% visibility. Without
 * browser support the result is an empty object, so call its methods with `?.`.
 */
export function observeIntersection(
  element: Element | null | undefined,
  callback: (entry: IntersectionObserverEntry, observer: IntersectionObserver) => void,
  options: IntersectionObserverInit = {},
): Partial<IntersectionObserver> {
  if (!('IntersectionObserver' in window)) return {}
  const observer = new IntersectionObserver(
    (entries) => {
      for (const entry of entries) callback(entry, observer)
    },
    { root: null, rootMargin: '0px', threshold: 0.01, ...options },
  )
  if (element) observer.observe(element)
  return observer
}
