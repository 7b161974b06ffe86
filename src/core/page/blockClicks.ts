/** Ignores all clicks for a moment: browsers send an unwanted one after a long press or a drag. */
export function blockClicks(ms?: number): void {
  const ignore = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  document.addEventListener('click', ignore, true)
  window.setTimeout(() => document.removeEventListener('click', ignore, true), ms || 500)
}
