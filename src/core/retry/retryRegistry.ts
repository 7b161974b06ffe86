import { networkAvailable, onNetworkBack } from '../state/network'

/** One bad moment of the line is over by then. */
const SECOND_TRY = 3000
/** Names of loads that had their second try; from then on they wait for the network. */
const triedAgain = new Set<string>()
/** For a new post in the same document. */
export const allowRetries = (): void => triedAgain.clear()

class FailedLoads extends Map<string, () => unknown> {
  override set(name: string, load: () => unknown): this {
    if (!triedAgain.has(name) && networkAvailable.value) {
      triedAgain.add(name)
      window.setTimeout(() => {
        // By then another request may have failed under the same name.
        const failed = this.get(name)
        this.delete(name)
        failed?.()
      }, SECOND_TRY)
    }
    return super.set(name, load)
  }
}

/** Loads that failed, by name; they are sent again after a moment, and when the network returns. */
export const retryRegistry = new FailedLoads()

onNetworkBack(() => {
  const failed = [...retryRegistry.values()]
  // Cleared first: a load that fails again registers itself anew, and none goes out twice.
  retryRegistry.clear()
  triedAgain.clear()
  for (const load of failed) load()
})
