import { getCurrentScope, onScopeDispose } from 'vue'
import { appearanceRules } from '#appearanceRules'
import { debounce } from '../../core/page/timing'
import { eventBus } from '../../core/state/events'
import { networkAvailable, onNetworkBack } from '../../core/state/network'

const { most, pause } = appearanceRules.pictureRetries

/** Pictures that failed, none having loaded since: it may have been the line, not they. */
const unexplained = new Set<() => void>()
/** Addresses that have loaded. The phone keeps such pictures: that they come again doesn't mean a line. */
const seen = new Set<string>()

/** Milliseconds after which a failed picture is tried by itself. */
const PAUSES = [2000, 8000, 30_000]

/** Loads a failed picture again: after a while, at a touch, and anew once the line seems to be back. */
export function useRetries(load: () => void) {
  const scope = getCurrentScope()
  let hasFailed = false
  let retries = 0
  let failures = 0
  let timer = 0

  const isFirstTry = () => !retries && !failures

  function tryAgain(): void {
    if (!hasFailed || !networkAvailable.value) return
    hasFailed = false
    load()
  }
  function retry(): void {
    if (!hasFailed || !networkAvailable.value) return
    // While none loads, the first one goes on for them all.
    const [scout] = unexplained
    if (scout === onLineBack) failures = 0
    else if (retries >= most) return
    retries++
    tryAgain()
  }
  function startAnew(): void {
    retries = 0
    failures = 0
    retry()
  }
  function onLineBack(): void {
    if (retries >= most || failures > PAUSES.length) startAnew()
  }

  /** For another picture in the same place. */
  function reset(): void {
    hasFailed = false
    retries = 0
    failures = 0
    unexplained.delete(onLineBack)
  }

  // A reader who misses a picture touches the page: a good moment to try again.
  onScopeDispose(eventBus.on('globalTouch', debounce(retry, pause)))
  onNetworkBack(startAnew)
  onScopeDispose(() => {
    window.clearTimeout(timer)
    unexplained.delete(onLineBack)
  })

  return {
    onFailed(): void {
      // It was left while it loaded, and would never be tried again: another one must find the line.
      if (!scope?.active) return
      hasFailed = true
      if (isFirstTry()) unexplained.add(onLineBack)
      window.clearTimeout(timer)
      const pause = PAUSES[failures++]
      if (pause) timer = window.setTimeout(tryAgain, pause)
      // It may be missing for good: from now on another one looks for the line.
      else if (unexplained.delete(onLineBack)) unexplained.add(onLineBack)
    },
    onLoaded(src: string): void {
      const isCached = isFirstTry() && seen.has(src)
      reset()
      if (isCached) return
      seen.add(src)
      const waiting = [...unexplained]
      unexplained.clear()
      for (const run of waiting) run()
    },
    reset,
  }
}
