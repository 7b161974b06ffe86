import { getCurrentScope, onScopeDispose } from 'vue'

/** Lets a subscription end with the component that made it; outside of one it lives on. */
export function stopOnUnmount(stop: () => void): () => void {
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}
