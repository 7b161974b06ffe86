import { setSwipeLock } from '../state/backHandlers'
import { logInfo } from './log'

/** Pages and overlays share one lock: the gesture comes back when the last of them lets go. */
export function shareSwipeLock(lock: (on: boolean) => void): (on: boolean) => void {
  let count = 0
  const forbidSwipeBack = (on: boolean) => {
    count = Math.max(0, count + (on ? 1 : -1))
    logInfo('forbiddenSwipeExitPage', { count, on })
    lock(count > 0)
  }
  setSwipeLock(forbidSwipeBack)
  return forbidSwipeBack
}
