import { ref, watch } from 'vue'

/** The network's type or name while connected, false while not; true where no host tells. */
export const networkAvailable = ref<string | boolean>(true)

/** Where no host tells, the browser does. */
export function followBrowserNetwork(): void {
  const read = () => {
    networkAvailable.value = navigator.onLine
  }
  // The line may have gone while the program loaded.
  read()
  window.addEventListener('online', read)
  window.addEventListener('offline', read)
}

/**
 * Calls `fn` each time the network is back, also as another one: what was on its way is lost then.
 * Ends with the calling component.
 */
export function onNetworkBack(fn: () => void): () => void {
  return watch(networkAvailable, (now) => {
    if (now) fn()
  })
}
