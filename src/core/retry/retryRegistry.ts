import { networkAvailable, onNetworkBack } from '../state/network'
import { REGISTRY_DELAY } from './retryDelays'

/** Names of loads that were retried. They are not retried again until the network is back. */
const retriedNames = new Set<string>()
/** Call this when another post opens: its loads have the same names, but were not retried yet. */
export const allowRetries = (): void => retriedNames.clear()

class FailedLoads extends Map<string, () => unknown> {
  override set(name: string, load: () => unknown): this {
    if (!retriedNames.has(name) && networkAvailable.value) {
      retriedNames.add(name)
      window.setTimeout(() => {
        // A newer load may have failed under the same name in the meantime: retry that one.
        const failed = this.get(name)
        this.delete(name)
        failed?.()
      }, REGISTRY_DELAY)
    }
    return super.set(name, load)
  }
}

/** Failed loads by name. Each is retried once after a delay, and again when the network is back. */
export const retryRegistry = new FailedLoads()

onNetworkBack(() => {
  const failed = [...retryRegistry.values()]
  // Clear it first, as a load that fails again adds itself to the registry.
  retryRegistry.clear()
  retriedNames.clear()
  for (const load of failed) load()
})
