import { onNetworkBack } from '../state/network'

/** Loads that failed, by name; they are sent again when the network returns. */
export const retryRegistry = new Map<string, () => unknown>()

onNetworkBack(() => {
  const failed = [...retryRegistry.values()]
  // Cleared first: a load that fails again registers itself anew, and none goes out twice.
  retryRegistry.clear()
  for (const load of failed) load()
})
