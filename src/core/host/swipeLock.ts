import { setSwipeLock } from '../state/backHandlers'
import { logInfo } from './log'

/** Pages and overlays lock the swipe-back gesture. It works again when all have released it. */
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
