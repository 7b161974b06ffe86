/** Swallows every click for a while, such as the one that follows the touch that closed a sheet. */
export function blockClicks(ms?: number): void {
  const swallow = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  document.addEventListener('click', swallow, true)
  window.setTimeout(() => document.removeEventListener('click', swallow, true), ms || 500)
}
