/*
 * Runs `stop` when the surrounding effect scope, if any, is disposed.
 */
import { getCurrentScope, onScopeDispose } from 'vue'

export function stopOnUnmount(stop: () => void): () => void {
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}
