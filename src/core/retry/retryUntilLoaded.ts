import { onNetworkBack } from '../state/network'
import { growingDelay } from './retryDelays'

/**
 * Waits for `pause` ms, or less if the network returns, the page becomes visible or the user
 * touches it. Early touches are ignored, as users keep scrolling while a service is down.
 */
export const waitToRetry = (pause: number) =>
  new Promise<void>((resolve) => {
    const start = performance.now()
    const end = () => {
      window.clearTimeout(timer)
      stopWaiting()
      window.removeEventListener('online', end)
      document.removeEventListener('visibilitychange', onVisible)
      document.removeEventListener('touchstart', onTouch, true)
      resolve()
    }
    const onVisible = () => document.hidden || end()
    const onTouch = () => performance.now() - start > Math.max(1000, pause / 4) && end()
    const timer = window.setTimeout(end, pause)
    const stopWaiting = onNetworkBack(end)
    window.addEventListener('online', end)
    document.addEventListener('visibilitychange', onVisible)
    document.addEventListener('touchstart', onTouch, true)
  })

/** Repeats `load` until it succeeds. Don't use it after taps: the user would see no error. */
export async function retryUntilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (let retries = 0; ; retries++) {
    try {
      return await load()
    } catch {
      await waitToRetry(growingDelay(retries))
    }
  }
}

/** Like `retryUntilLoaded`, for requests that resolve with false instead of rejecting. */
export const retryUntilAnswered = (send: () => Promise<boolean>): Promise<void> =>
  retryUntilLoaded(async () => {
    if (!(await send())) throw new Error('No answer')
  })
