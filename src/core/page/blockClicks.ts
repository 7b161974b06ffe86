/** Ignores all clicks for a moment, such as the one that browsers send after the end of a touch. */
export function blockClicks(ms?: number): void {
  const ignore = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  document.addEventListener('click', ignore, true)
  window.setTimeout(() => document.removeEventListener('click', ignore, true), ms || 500)
}
