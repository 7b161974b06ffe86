import { ref, watch } from 'vue'

/** Type or name of the network, or true if these are unknown. Offline: false or empty. */
export const networkAvailable = ref<string | boolean>(true)

/** For pages that get no reports about the network from a native app. */
export function followBrowserNetwork(): void {
  const update = () => {
    networkAvailable.value = navigator.onLine
  }
  update()
  window.addEventListener('online', update)
  window.addEventListener('offline', update)
}

let backSince = Number.NEGATIVE_INFINITY
// `true` is the initial value in apps, until they report the network's type.
watch(networkAvailable, (isAvailable, before) => {
  if (isAvailable && before !== true) backSince = performance.now()
})
/** Requests that were pending without a network often fail only when it is back. */
export const isNetworkJustBack = (): boolean => performance.now() - backSince < 1000

/** Also calls `fn` when the phone changes to another network, since pending requests fail then. */
export function onNetworkBack(fn: () => void): () => void {
  return watch(networkAvailable, (isAvailable) => {
    if (isAvailable) fn()
  })
}
