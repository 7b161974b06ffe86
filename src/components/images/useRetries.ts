import { onScopeDispose } from 'vue'
import { lookRules } from '#lookRules'
import { debounce } from '../../core/page/timing'
import { eventBus } from '../../core/state/events'
import { networkAvailable, onNetworkBack } from '../../core/state/network'

const { most, pause } = lookRules.pictureRetries

/** Pictures that failed, none having loaded since: it may have been the line, not they. */
const unexplained = new Set<() => void>()

/** Loads a failed picture again: at a touch, and anew once the line seems to be back. */
export function useRetries(load: () => void) {
  let hasFailed = false
  let retries = 0

  function retry(): void {
    if (!hasFailed || !networkAvailable.value || retries >= most) return
    hasFailed = false
    retries++
    load()
  }
  function startAnew(): void {
    retries = 0
    retry()
  }
  function onLineBack(): void {
    if (retries >= most) startAnew()
  }

  // A reader who misses a picture touches the page: a good moment to try again.
  onScopeDispose(eventBus.on('globalTouch', debounce(retry, pause)))
  onNetworkBack(startAnew)
  onScopeDispose(() => unexplained.delete(onLineBack))

  return {
    onFailed(): void {
      hasFailed = true
      if (!retries) unexplained.add(onLineBack)
    },
    onLoaded(): void {
      hasFailed = false
      retries = 0
      const waiting = [...unexplained]
      unexplained.clear()
      for (const run of waiting) run()
    },
    /** For another picture in the same place. */
    reset(): void {
      hasFailed = false
      retries = 0
    },
  }
}
