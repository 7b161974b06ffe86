import { stopOnUnmount } from '../state/stopOnUnmount'

export function watchPageVisibility(watcher: {
  onHide?: (code: 3) => void
  onShow?: (code: 4) => void
}): () => void {
  const notify = () => (document.hidden ? watcher.onHide?.(3) : watcher.onShow?.(4))
  document.addEventListener('visibilitychange', notify)
  return stopOnUnmount(() => document.removeEventListener('visibilitychange', notify))
}

/** Resolves when the page is visible: not behind another page, app or tab. */
export async function untilVisible(): Promise<void> {
  if (!document.hidden) return
  await new Promise((resolve) => {
    document.addEventListener('visibilitychange', resolve, { once: true })
  })
}

/**
 * Runs `update` when the user goes back and the browser restores this document from its
 * back/forward cache. Other documents of the tab may have changed the session storage meanwhile.
 */
export function onDocumentRestored(update: () => void): void {
  const onPageShow = ({ persisted }: PageTransitionEvent) => persisted && update()
  window.addEventListener('pageshow', onPageShow)
  stopOnUnmount(() => window.removeEventListener('pageshow', onPageShow))
}
