import { stopOnUnmount } from '../state/stopOnUnmount'

export function watchPageVisibility(watcher: {
  onHide?: (code: 3) => void
  onShow?: (code: 4) => void
}): () => void {
  const notify = () => (document.hidden ? watcher.onHide?.(3) : watcher.onShow?.(4))
  document.addEventListener('visibilitychange', notify)
  return stopOnUnmount(() => document.removeEventListener('visibilitychange', notify))
}
