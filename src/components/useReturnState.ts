import { onScopeDispose } from 'vue'
import { isReturning } from '../core/state/returning'

/**
 * In a browser a tapped entry replaces the page, often the whole document. When the reader comes back,
 * this gives what `save` said as the page went. `name` tells the pages apart.
 */
export function useReturnState<T>(name: string, save: () => T): T | undefined {
  const key = `return-${name}`
  const onLeave = () => {
    try {
      window.sessionStorage.removeItem(key)
      window.sessionStorage.setItem(key, JSON.stringify(save()))
    } catch {
      // A list too long to keep begins at its start again.
    }
  }
  window.addEventListener('pagehide', onLeave)
  onScopeDispose(() => {
    window.removeEventListener('pagehide', onLeave)
    onLeave()
  })

  try {
    const stored = isReturning && window.sessionStorage.getItem(key)
    return stored ? (JSON.parse(stored) as T) : undefined
  } catch {
    return undefined
  }
}
