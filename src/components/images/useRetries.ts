import { getCurrentScope, onScopeDispose } from 'vue'
import { appearanceRules } from '#appearanceRules'
import { debounce } from '../../core/page/timing'
import { LAZY_IMAGE_DELAYS } from '../../core/retry/retryDelays'
import { eventBus } from '../../core/state/events'
import { networkAvailable, onNetworkBack } from '../../core/state/network'

const { most, pause } = appearanceRules.pictureRetries

/** Functions that restart failed pictures as soon as another one has loaded. */
const failedPictures = new Set<() => void>()
/** URLs that have loaded once. Later they may come from the cache, even without a network. */
const loadedUrls = new Set<string>()

/** Retries a failed picture after some seconds, after a touch, and when the network is back. */
export function useRetries(load: () => void) {
  const scope = getCurrentScope()
  let hasFailed = false
  let retries = 0
  let failures = 0
  let timer = 0

  const isFirstTry = () => !retries && !failures

  function loadAgain(): void {
    if (!hasFailed || !networkAvailable.value) return
    hasFailed = false
    load()
  }
  function retry(): void {
    if (!hasFailed || !networkAvailable.value) return
    // While all pictures fail, only the first in `failedPictures` retries without limit. Its
    // success restarts the others.
    const [first] = failedPictures
    if (first === restartIfGivenUp) failures = 0
    else if (retries >= most) return
    retries++
    loadAgain()
  }
  function restart(): void {
    retries = 0
    failures = 0
    retry()
  }
  function restartIfGivenUp(): void {
    if (retries >= most || failures > LAZY_IMAGE_DELAYS.length) restart()
  }

  function reset(): void {
    hasFailed = false
    retries = 0
    failures = 0
    failedPictures.delete(restartIfGivenUp)
  }

  // A touch shows that the user is looking at the page.
  onScopeDispose(eventBus.on('globalTouch', debounce(retry, pause)))
  onNetworkBack(restart)
  onScopeDispose(() => {
    window.clearTimeout(timer)
    failedPictures.delete(restartIfGivenUp)
  })

  return {
    onFailed(): void {
      // An unmounted component cannot retry, so it must not become the first in `failedPictures`.
      if (!scope?.active) return
      hasFailed = true
      if (isFirstTry()) failedPictures.add(restartIfGivenUp)
      window.clearTimeout(timer)
      const pause = LAZY_IMAGE_DELAYS[failures++]
      if (pause) timer = window.setTimeout(loadAgain, pause)
      // The picture may be missing on the server: let another one be the first in `failedPictures`.
      else if (failedPictures.delete(restartIfGivenUp)) failedPictures.add(restartIfGivenUp)
    },
    onLoaded(src: string): void {
      const isCached = isFirstTry() && loadedUrls.has(src)
      reset()
      if (isCached) return
      loadedUrls.add(src)
      const waiting = [...failedPictures]
      failedPictures.clear()
      for (const run of waiting) run()
    },
    reset,
  }
}
