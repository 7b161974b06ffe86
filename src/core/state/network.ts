import { ref, watch } from 'vue'

/** The network's type or name while connected, false while not; true where no host tells. */
export const networkAvailable = ref<string | boolean>(true)

/** Calls `fn` each time the network is back; ends with the calling component. */
export function onNetworkBack(fn: () => void): () => void {
  return watch(networkAvailable, (now, before) => {
    if (now && !before) fn()
  })
}
